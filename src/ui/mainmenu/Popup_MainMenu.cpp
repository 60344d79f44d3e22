/*
 * Runs the main menu: its play button, its sections and the moment at which features may act.
 * Start marks the menu's tasks as due, and Update starts them in the first frame in which the menu
 * is in front. From then on Update compares each frame with the last and raises
 * MainMenuInFrontEvent when the menu has come back to the front. Hide and Show drive this too,
 * because a menu that cannot be touched does not count as in front.
 */
#include "ui/mainmenu/Popup_MainMenu.h"

#include <algorithm>
#include <array>

#include "analytics/AnalyticsManager.h"
#include "analytics/MapEvents.h"
#include "analytics/PlayerEvents.h"
#include "board/engine/Events.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/view/Popup_Life.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Runtime.h"
#include "shell/data/LevelManager.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/mainmenu/Popup_Settings.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_InfiniteLife.h"
#include "ui/transitions/GameTransitionManager.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"

const Named<Popup_MainMenu, GameState> named("Popup_MainMenu");

namespace {

constexpr float FadeTime = 0.2f;                         // seconds
constexpr std::array PlayButtonTutorials = {4, 72, 73};  // point at the play button, after the first tasks

LevelManager& Levels() { return ServiceLocator::Find<LevelManager>(); }
MainMenuTaskChainService& MenuTasks() { return ServiceLocator::Find<MainMenuTaskChainService>(); }

}  // namespace

void Popup_MainMenu::OnCreated() {
    // Ties the task chain to this menu, so that it stops when the menu closes.
    OnCloseEvent.Add({MenuTasks(), &MainMenuTaskChainService::Stop});
    Events().Propagate(MainMenuInFrontEvent(), this);
}

void Popup_MainMenu::Start() {
    Events().Propagate(MainMenuOpenEvent(*this), this);
    InitializePlayButton();
    UpdateGui();
    // While the language is being changed the menu opens without running its tasks.
    areTasksDue = !GameManager::Instance()->IsLanguageChanging();
}

// Code that closes a popup may still be about to open the next one, so this looks only once a frame. The menu starts
// its own tasks when it is in front for the first time: after a story that brought the player here, and after a popup
// that he came to see, such as the next level's goals.
void Popup_MainMenu::Update() {
    // The order matters: the flag is cleared only when the menu is in front, so tasks that are due
    // wait through any hidden frames and then start just once.
    if (IsInFront() && std::exchange(areTasksDue, false)) MenuTasks().Execute({}, {});
    isSeen = true;
    // As wasInFront begins as true, a menu that opens in front raises no second event after the
    // one in OnCreated. One that is hidden before its first frame gets false here, and raises the
    // event once it is shown.
    const bool hasComeToFront = IsInFront() && !wasInFront;
    // Stored before the event goes out, so that a TellAgain called in answer to it is not
    // overwritten.
    wasInFront = IsInFront();
    if (!hasComeToFront) return;
    // What a new day brings comes with a new menu, even if the game was only in the background overnight.
    if (Today() != day) return Transitions().GoToLastMap<EmptyTransitionEffect>();
    Events().Propagate(MainMenuInFrontEvent(), this);  // last, as answers to it may call for another one
}

// Events may have begun or ended while the game was in the background.
void Popup_MainMenu::OnFocusChanged(bool focused) {
    // Only resets the memory of the last frame. The event itself comes from the next Update that
    // finds the menu in front.
    if (focused) TellAgain();
}

std::chrono::year_month_day Popup_MainMenu::Today() { return UtcNow().ToLocal().Date(); }

bool Popup_MainMenu::IsInFront() {
    // Both are needed: a hidden menu may still be the current popup, and a visible one may lie
    // under another.
    return canvasGroup->IsTouchable() && GameManager::Instance()->CurrentPopup() == this;
}

void Popup_MainMenu::Hide() {
    // Ends a fade that is still running, which would otherwise work against the new one.
    StopMotion(*canvasGroup);
    // A menu that has not had a frame yet vanishes at once, so that the player does not see it
    // fade away.
    if (isSeen)
        FadeTo(*canvasGroup, 0, FadeTime);
    else
        canvasGroup->SetAlpha(0);
    // Takes effect before the fade is over, so the menu takes no taps and is no longer in front
    // while it disappears.
    canvasGroup->SetTouchable(false);
}

void Popup_MainMenu::Show() {
    StopMotion(*canvasGroup);
    FadeTo(*canvasGroup, 1, FadeTime);
    // The next Update can now see the menu come to the front, even though it is still fading in.
    canvasGroup->SetTouchable(true);
}

void Popup_MainMenu::UpdateGui() {
    hudPresentationController->UpdateHud(HudType::Coin);
    hudPresentationController->UpdateHud(HudType::Star);
}

void Popup_MainMenu::InitializePlayButton() {
    // Levels count from 0 but are shown from 1, so a stored 11 reads "12".
    selectedLevelText->SetText(std::to_string(Profile().LastUnlockedLevel() + 1));
    playButtonImage->SetSprite(PlayButtonSprite());
}

std::string Popup_MainMenu::PlayButtonSprite() const {
    // Stays Normal after the whole campaign is finished, or if the next level has no config.
    DifficultyLevel difficulty = DifficultyLevel::Normal;
    if (!Levels().IsPlayerFinishedMainCampaign())
        if (const Ptr<BoardConfig> next = Levels().GetLevelConfig(Profile().LastUnlockedLevel())) {
            // A challenge level has its own sprite, whatever its difficulty.
            if (next->HasChallengeLevel()) return challengePlayButtonSprite;
            difficulty = next->levelConfig.difficultyLevel;
        }
    const auto found = std::ranges::find(playButtonSprites, difficulty, &ByDifficultyPlayButtonSprite::difficultyLevel);
    // Without an entry for this difficulty the result is an empty name.
    return found == playButtonSprites.end() ? "" : found->playIconSprite;
}

void Popup_MainMenu::OnStartClick() {
    // Whichever of these tutorials is showing has done its work with this tap, so it goes before
    // the level's popup opens.
    for (const int tutorial : PlayButtonTutorials) Tutorials().CheckAndHideTutorial(tutorial);
    LevelInfoOpener::TryToOpenLevelInfo({*this, &Popup_MainMenu::UpdateGui});
}

void Popup_MainMenu::OnStarSectionClick() {
    AnalyticsManager::SendEvent(AnalyticsData_Map_HomeTap("tap star icon"));
    GameManager::Instance()->OpenPopup<Popup_GameMainLoopTutorial>();
}

void Popup_MainMenu::OnLifeSectionClick() {
    // Infinite lives change nothing that needs refreshing here, so that popup gets an empty
    // callback. The ordinary one updates the HUD.
    if (ServiceLocator::Find<LifeManager>().IsInInfiniteLife())
        GameManager::Instance()->OpenPopup<Popup_InfiniteLife>(Delegate<>());
    else
        GameManager::Instance()->OpenPopup<Popup_Life>(Delegate<>(*this, &Popup_MainMenu::UpdateGui));
}

void Popup_MainMenu::OnCoinSectionClick() {
    AnalyticsManager::SendEvent(AnalyticsData_Map_HomeTap("tap coin icon"));
    ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop("map", {*this, &Popup_MainMenu::UpdateGui});
}

void Popup_MainMenu::OnSettingsButtonClick() { GameManager::Instance()->OpenPopup<Popup_Settings>(); }

void Popup_MainMenu::OnSelectLevelClick() {
    const int next = Profile().LastUnlockedLevel() + 1;
    // With 100 levels, a stored 99 gives 100, which is past the last index, and so wraps to 0 and
    // shows "1".
    Profile().SetLastUnlockedLevel(next == Levels().TotalLevels() ? 0 : next);
    selectedLevelText->SetText(std::to_string(Profile().LastUnlockedLevel() + 1));
}

void Popup_MainMenu::Back() {
    const auto answer = [](bool isLeaving) {
        if (!isLeaving) return;
        // Sent before Quit, as nothing can be reported once the game is closing.
        AnalyticsManager::SendEvent(AnalyticsData_App_Close());
        Runtime::Get().Quit();
    };
    GameManager::Instance()->OpenPopup<Popup_ExitMessage>(Delegate<bool>(*this, answer));
}

void Popup_MainMenu::Describe(Fields& field) {
    GameState::Describe(field);
    field("hudPresentationController", hudPresentationController);
    field("expandEffectPlayer", expandEffectPlayer);
    field("canvasGroup", canvasGroup);
    field("selectedLevelText", selectedLevelText);
    field("playButtonImage", playButtonImage);
    field("playButtonSprites", playButtonSprites);
    field("challengePlayButtonSprite", challengePlayButtonSprite);
    field.Call("OnStartClick", &Popup_MainMenu::OnStartClick);
    field.Call("OnStarSectionClick", &Popup_MainMenu::OnStarSectionClick);
    field.Call("OnLifeSectionClick", &Popup_MainMenu::OnLifeSectionClick);
    field.Call("OnCoinSectionClick", &Popup_MainMenu::OnCoinSectionClick);
    field.Call("OnSettingsButtonClick", &Popup_MainMenu::OnSettingsButtonClick);
    field.Call("OnSelectLevelClick", &Popup_MainMenu::OnSelectLevelClick);
}

// Describes one entry of playButtonSprites, which pairs a difficulty with its sprite.
void Popup_MainMenu::ByDifficultyPlayButtonSprite::Describe(Fields& field) {
    field("difficultyLevel", difficultyLevel);
    field("playIconSprite", playIconSprite);
}
