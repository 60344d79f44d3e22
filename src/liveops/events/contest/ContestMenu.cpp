#include "liveops/events/contest/ContestMenu.h"

#include <fmt/format.h>

#include "economy/Events.h"
#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/ContestPopups.h"
#include "liveops/events/contest/State_ContestLobby.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace Contest {

using enum ContestEventController::Phase;

namespace {

std::string IntroKey(const ContestEventController& contest) { return contest.Stored().key + "_Is_Intro_Shown"; }

}  // namespace

ContestMenu::ContestMenu(ContestEventController& contest)
    : contest(contest),
      introsShown(IntroKey(contest)),
      lobby(contest.Look(fmt::format("State_{}Lobby", contest.Data().Rules().name)),
            {*this, [this](State_ContestLobby& screen) { screen.Setup(this->contest, *this); }},
            {*this, [this] { lobby.Shown()->OnSeen(); }}),
      intro(contest.Data().Rules().introPriority, Often::Once(IntroKey(contest)), {*this, &ContestMenu::PlayStory}),
      end(contest.Data().Rules().endPriority, {*this, &ContestMenu::IsEndDue}, {*this, &ContestMenu::AnnounceEnd}) {
    PlaceButton();
}

// Once a contest has ended, there is nothing to show to a player without badges, even if the server is still being
// asked about other phones.
void ContestMenu::PlaceButton() {
    const bool isWanted = contest.GetPhase() != Ended || contest.Stored().HasBadges();
    if (!isWanted) return button.reset();
    if (button) return;
    button.emplace(contest.Data().Rules().buttonPlace, contest.Look("MainMenuButton"),
                   Question<TimeSpan>(contest, &ContestEventController::GetRemainedTime),
                   Delegate<>(*this, &ContestMenu::Enter), Question<bool>(*this, &ContestMenu::HasNews));
}

void ContestMenu::Enter() {
    const ContestEventController::Phase phase = contest.GetPhase();
    if (phase == Ended) return AnnounceEnd();
    if (phase == Running && contest.Data().Rules().beginsWithALevel && !contest.IsRanked()) return intro.Open();
    OpenLobby();
}

void ContestMenu::OpenLobby() {
    contest.LoadLobby({*this, [this] { lobby.Open(); }});
}

void ContestMenu::OpenNextLevel() {
    const auto updateGui = [this] { Events().Propagate(UpdateGUIEvent(), this); };
    LevelInfoOpener::TryToOpenLevelInfo({*this, updateGui});
}

bool ContestMenu::HasNews() const { return contest.GetPhase() == Ended || contest.CanClaimMilestone(); }

// --- The introduction

// The player sees the story once, but may read again what the contest is about.
void ContestMenu::PlayStory(MenuTurn turn) {
    if (contest.GetPhase() != Running) return;
    const Delegate<> goOn(*this, [this, turn] { OpenIntro(turn); });
    if (introsShown.Get() > 0) return goOn();
    MapScenarios::PlayOrGoOn(contest.Data().intro.introScenario, goOn);
}

void ContestMenu::OpenIntro(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_ContestIntro& popup) {
        popup.Setup(contest, {*this, [this, popup = Ref(popup)] { Begin(*popup); }});
        turn.End();
    };
    OpenPopupAsync<Popup_ContestIntro>(contest.Look("Popup_ContestIntro"), {*this, setUp});
}

// The lobby closes the introduction when it opens. If its board cannot be loaded, the player can start again.
void ContestMenu::Begin(GameState& introduction) {
    const bool isLevelNext = contest.Data().Rules().beginsWithALevel;
    if (isLevelNext) introduction.Close();
    contest.GiveIntroReward({*this, isLevelNext ? &ContestMenu::OpenNextLevel : &ContestMenu::OpenLobby});
}

// --- The end

bool ContestMenu::IsEndDue() const {
    const ContestProfiler& stored = contest.Stored();
    return contest.GetPhase() == Ended && stored.HasBadges() && !stored.isFinished.Get() && !isEndPutOff;
}

// A menu that is just being built runs its tasks, and `end` is one of them. In an open menu, another task may hold it
// up. So if the server has answered meanwhile, this stops the tasks and tells the player at once. If another event has
// just opened a popup, this waits until it is closed.
void ContestMenu::OnMenuInFront() {
    PlaceButton();
    const bool isAlone = bool(As<MainMenu>(GameManager::Instance()->CurrentPopup()));
    if (!isAlone || !std::exchange(hasServerAnswered, false) || !IsEndDue()) return;
    ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    AnnounceEnd();
}

// A lobby that is already open shows the final board, so the popup only has to close. Otherwise, the popup stays open
// until the lobby has loaded its board.
void ContestMenu::AnnounceEnd(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_ContestFinish& popup) {
        const auto goOn = [this, popup = Ref(popup)] {
            isEndPutOff = true;  // if he leaves the final board without his prizes, he knows where they are
            lobby.Shown() ? popup->Close() : OpenLobby();
        };
        popup.Setup(contest, {*this, goOn}, {*this, [this] { isEndPutOff = true; }});
        turn.End();
    };
    const auto goOnWithoutIt = [this] {
        isEndPutOff = true;
        if (!lobby.Shown()) OpenLobby();
    };
    OpenPopupAsync<Popup_ContestFinish>(contest.Look("Popup_ContestFinish"), {*this, setUp}, {*this, goOnWithoutIt});
}

}  // namespace Contest
