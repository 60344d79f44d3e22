/*
 * Fills the popup that introduces a level with its label, difficulty look, goals and booster
 * selectors, and reports the player's choices through two delegates. Setup stores the delegates,
 * builds the content and sends PopupLevelInfoOpenedEvent at its end. A click on play passes onPlay
 * to the rewarded-ads handler, while the selectors report back through UpdateGui. The challenge
 * variant runs the same Setup, then writes its reward texts and starts two chained tutorials.
 */
#include "ui/level/Popup_LevelInfo.h"

#include <algorithm>

#include "ads/LevelInfoRewaredAdsHandler.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/LevelInfoEvents.h"
#include "board/model/config/BoardConfig.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/ScreenPlaces.h"
#include "ui/tutorial/TutorialManager.h"
#include "ui/widgets/ShrinkToWidth.h"

// RegisterLevelUiTypes.cpp adds the same classes under the same strings, so keep both in step when
// renaming.
const Named<LevelInfoGoalContainer, Base> namedLevelInfoGoalContainer("Zoror3.Presentation.LevelInfoGoalContainer");
const Named<Popup_LevelInfo, GameState> namedLevelInfo("Popup_LevelInfo");
const Named<Popup_LevelInfo_ChallengeLevel, Popup_LevelInfo> namedLevelInfo_ChallengeLevel(
    "Popup_LevelInfo_ChallengeLevel");

namespace {

constexpr float OpeningDuration = 0.3f;  // before that the hand would point at a button that still moves
constexpr double TimeToNotice = 0.5;     // the tutorial that opens then, perhaps a frame late

// The difficulty's numeric value is the index into names, so it must be 0 to 2 and the array must
// keep the order of the enum. A negative levelIndex gives only the name of the difficulty.
// Otherwise the number is shown counting from one: index 11 becomes 12, with the Hard or VeryHard
// text appended directly behind it.
std::string LevelLabel(int levelIndex, DifficultyLevel difficulty) {
    static constexpr const char* names[] = {"UI/LevelInfo/NormalLevel", "UI/LevelInfo/HardLevel",
                                            "UI/LevelInfo/VeryHardLevel"};
    if (levelIndex < 0) return Localized(names[static_cast<int>(difficulty)]);
    std::string label = Localized("UI/LevelInfo/Level", levelIndex + 1);
    if (difficulty == DifficultyLevel::Hard) label += Localized("UI/LevelInfo/Hard");
    if (difficulty == DifficultyLevel::VeryHard) label += Localized("UI/LevelInfo/VeryHard");
    return label;
}

struct LevelTutorial {
    int levelIndex, tutorial;
};

// True only if the level has an entry and the tutorial manager agrees to show it. With
// BoosterTutorials, index 15 asks for tutorial 29, while index 16 finds no entry and returns false
// without asking the manager.
bool ShowTutorialFor(int levelIndex, std::span<const LevelTutorial> tutorials) {
    const auto found = std::ranges::find(tutorials, levelIndex, &LevelTutorial::levelIndex);
    return found != tutorials.end() && Tutorials().CheckThenShowTutorial(found->tutorial, OpeningDuration);
}

// The first number counts levels from zero, so the entries 0 and 1 belong to the levels labelled 1
// and 2.
constexpr LevelTutorial PlayTutorials[] = {{0, 79}, {1, 80}};
constexpr LevelTutorial BoosterTutorials[] = {{11, 28}, {15, 29}, {19, 30}};
constexpr int ChallengeTutorial = 88, ChallengeRewardsTutorial = 89;

}  // namespace

void LevelInfoGoalContainer::Setup(Ptr<Node> goalMolde, int goalAmount) {
    if (goalMolde) {
        // The copy is switched on explicitly, so the template itself can stay inactive.
        Node& goal = goalMolde->Copy(GetNode());
        goal.SetPosition({});
        goal.SetIndex(0);
        goal.SetActive(true);
    }
    amountText->SetText(std::to_string(goalAmount));
}

void LevelInfoGoalContainer::Describe(Fields& field) {
    Base::Describe(field);
    field("amountText", amountText);
}

void Popup_LevelInfo::Setup(const BoardConfig& boardConfig, int levelIndex, Delegate<> newOnPurchaseFinish,
                            Delegate<> newOnPlay) {
    onPurchaseFinish = std::move(newOnPurchaseFinish);
    onPlay = std::move(newOnPlay);
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Open());

    // The result is not needed here: these tutorials put no delay on the play button, and
    // OnPlayClick hides them.
    ShowTutorialFor(levelIndex, PlayTutorials);
    levelLabelText->SetText(LevelLabel(levelIndex, boardConfig.levelConfig.difficultyLevel));
    ShowDifficulty(boardConfig.levelConfig.difficultyLevel);
    ShowGoals(boardConfig);
    // Each selector gets the popup's UpdateGui as its callback, so a change in one of them
    // refreshes them all.
    for (const Ref<BoosterSelector>& selector : boosterSelectors) selector->Setup({*this, &Popup_LevelInfo::UpdateGui});
    // If the popup opens at second 100 with such a tutorial, clicks on play count from 100.8 on.
    // Without one playableFrom is left as it was, initially 0, and nothing is held up.
    if (ShowTutorialFor(levelIndex, BoosterTutorials)) playableFrom = Time::Now() + OpeningDuration + TimeToNotice;
    // Sent last, so that listeners find the label, goals and selectors already set up.
    Events().Propagate(PopupLevelInfoOpenedEvent(*this), this);
}

// A difficulty without an entry gets a fully transparent frame. Both images are set in either
// case, so no look of an earlier difficulty can remain.
void Popup_LevelInfo::ShowDifficulty(DifficultyLevel difficulty) {
    const auto look = std::ranges::find(difficultyChanges, difficulty, &DifficultyChangesEntry::difficultyLevel);
    const bool isKnown = look != difficultyChanges.end();
    backGroundImage->SetSprite(isKnown ? look->sprite : "");
    frameImage->SetColor(isKnown ? look->frameColor : Color(0, 0, 0, 0));
}

// Expects an empty goalsContainer, because lines are added and not replaced. The width is fitted
// after the loop, when all lines are in place.
void Popup_LevelInfo::ShowGoals(const BoardConfig& boardConfig) {
    for (const GoalInfo& goal : boardConfig.levelConfig.goals) {
        Node& line = levelInfoGoalContainerMolde->GetNode().Copy(*goalsContainer);
        line.SetActive(true);
        line.Get<LevelInfoGoalContainer>()->Setup(goalTypeMoldeDatabase->MoldeFor(goal), goal.goalAmount);
    }
    ShrinkToWidth(*goalsContainer, goalsContainer->Size().x);
}

void Popup_LevelInfo::OnPlayClick() {
    // An early click is dropped, not remembered, so the player has to click again.
    if (Time::Now() < playableFrom) return;
    // Nothing records which tutorial was shown, so both are checked.
    for (const LevelTutorial& shown : PlayTutorials) Tutorials().CheckAndHideTutorial(shown.tutorial);
    // onPlay is handed over instead of being called here, so the handler decides when the level
    // starts.
    ServiceLocator::Find<LevelInfoRewaredAdsHandler>().TryPlayRewardedAds(onPlay);
}

void Popup_LevelInfo::UpdateGui() {
    for (const Ref<BoosterSelector>& selector : boosterSelectors) selector->UpdateGUI();
    onPurchaseFinish();
}

void Popup_LevelInfo::Back() {
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Close());
    GameState::Back();
}

// The popup counts as a retry if the current state reports itself as "MidLevel". For a level type
// X that gives X_Retry and LevelInfoRetry_X, otherwise X_NotRetry and LevelInfo_X. This needs the
// current state to be another one than this popup, since asking itself would recurse.
ScreenPlace Popup_LevelInfo::ReportedAs() const {
    const std::string type = ScreenPlaces::LevelType();
    const bool isAgain = GameManager::Instance()->CurrentState()->ReportedAs().port.itemType == "MidLevel";
    return {.port = {"LevelInfo", type + (isAgain ? "_Retry" : "_NotRetry")},
            .inShop = (isAgain ? "LevelInfoRetry_" : "LevelInfo_") + type};
}

void Popup_LevelInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("hookContainer", hookContainer);
    field("leftSideHookContainer", leftSideHookContainer);
    field("backGroundImage", backGroundImage);
    field("frameImage", frameImage);
    field("levelLabelText", levelLabelText);
    field("boosterSelectors", boosterSelectors);
    field("goalsContainer", goalsContainer);
    field("levelInfoGoalContainerMolde", levelInfoGoalContainerMolde);
    field("goalTypeMoldeDatabase", goalTypeMoldeDatabase);
    field("difficultyChanges", difficultyChanges);
    field.Call("OnPlayClick", &Popup_LevelInfo::OnPlayClick);
}

void Popup_LevelInfo::DifficultyChangesEntry::Describe(Fields& field) {
    field("difficultyLevel", difficultyLevel);
    field("sprite", sprite);
    field("frameColor", frameColor);
}

void Popup_LevelInfo_ChallengeLevel::Setup(const BoardConfig& boardConfig, int levelIndex,
                                           Delegate<> newOnPurchaseFinish, Delegate<> newOnPlay) {
    // The base sends PopupLevelInfoOpenedEvent during this call, so its listeners run before the
    // reward texts below are set.
    Popup_LevelInfo::Setup(boardConfig, levelIndex, std::move(newOnPurchaseFinish), std::move(newOnPlay));
    const ChallengeLevelConfig& challenge = boardConfig.challengeLevelConfig;
    ChallengeLevelInfinityLifeTimeText->SetText(Localized(infinityTimeUnit, challenge.infiniteLifeReward.count));
    ChallengeLevelCoinCountText->SetText(Localized(coinCountUnit, challenge.coinReward.count));
    ChallengeLevelInfinityBombTimeText->SetText(
        Localized(infinityTimeUnit, challenge.infiniteDoubleBombBoosterReward1.count));
    TryStartTutorial();
}

// The second tutorial is the callback of the first. Only the first waits for the popup to finish
// opening; the second needs no delay of its own.
void Popup_LevelInfo_ChallengeLevel::TryStartTutorial() {
    const auto showRewards = [] { Tutorials().CheckThenShowTutorial(ChallengeRewardsTutorial, 0); };
    Tutorials().CheckThenShowTutorial(ChallengeTutorial, OpeningDuration, {*this, showRewards});
}

void Popup_LevelInfo_ChallengeLevel::Describe(Fields& field) {
    Popup_LevelInfo::Describe(field);
    field("infinityTimeUnit", infinityTimeUnit);
    field("coinCountUnit", coinCountUnit);
    field("ChallengeLevelInfinityLifeTimeText", ChallengeLevelInfinityLifeTimeText);
    field("ChallengeLevelCoinCountText", ChallengeLevelCoinCountText);
    field("ChallengeLevelInfinityBombTimeText", ChallengeLevelInfinityBombTimeText);
}
