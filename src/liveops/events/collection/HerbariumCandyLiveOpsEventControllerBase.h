#pragma once

#include "board/view/analytics/LevelEntriesAnalyticsHandler.h"
#include "board/view/screen/RewardLossWarning.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/collection/CollectionBar.h"
#include "liveops/events/collection/HerbariumCandyProfiler.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/LevelFate.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "ui/level/Popup_WinBase.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Collection {

// Reports the levels that are played while a collection runs.
class CollectionLevelEntriesAnalyticsHandler : public SpecificLevelEntriesAnalyticsHandler {
  public:
    explicit CollectionLevelEntriesAnalyticsHandler(std::string_view name) : name(name) {}

  private:
    std::string GetSpecificCategoryName() const override { return std::string(name); }
    bool ShouldSendEvent() const override;

    const std::string_view name;
};

// Won levels bring items, which fill one step after another. A completed step gives its reward at once, and an extra
// one if it was completed quickly. Each event decides for itself what its items are.
class HerbariumCandyLiveOpsEventControllerBase : public StepCollection {
    using Event = HerbariumCandyLiveOpsEventControllerBase;

  public:
    static Standing StandingOf(const HerbariumCandyEventMetaData& data);

    std::string GeneralName() const override { return std::string(data.generalName); }
    const HerbariumCandyEventMetaData& Data() const { return data; }
    const std::vector<StagedEventStep>& EventSteps() const { return data.steps; }
    int CurrentEventStepIndex() const { return stored.currentStep.Get(); }
    const StagedEventStep& CurrentStep() const { return data.steps.at(CurrentEventStepIndex()); }
    int StashedItemsCount() const { return stored.stashedItems.Get(); }
    int PassedStepsCount() const { return stored.Progress().passedSteps; }

    TimeSpan GetRewardManiaRemainedTime() const;  // for the current step
    bool HasActiveRewardMania() const { return GetRewardManiaRemainedTime() > TimeSpan(); }

    // For developers. Only the first two do something outside the test mode.
    void Debug_SetActiveTestMode();
    void Debug_SetActiveReleaseMode();
    void Debug_SetNewCollectedBeadsCount(int count);  // what each won level brings
    void Debug_SetLastReachedStep(int stepIndex);

  protected:
    // `collected` is shown when a level is won.
    HerbariumCandyLiveOpsEventControllerBase(const HerbariumCandyEventMetaData& data,
                                             std::unique_ptr<Reward> collected);

    virtual int GetNewCollectedCount() const = 0;  // in the running level, or in the last one
    bool DoesLevelCount() const;                   // the level that is about to begin

  private:
    // --- The rules
    void Begin();
    void OnLevelBegun() { isLevelCounted = DoesLevelCount(); }
    void OnLevelWon();
    void OnLevelGivenUp() { isLevelCounted = false; }
    void Stash(int items);
    void TryGoToNextSteps();
    void ApplyStepRewards(const StagedEventStep& step) const;
    void EnterStep(int stepIndex) const;
    int ItemsAtStake() const;
    Ptr<const Event> OtherAtStake() const;  // another collection that would lose items, too
    int ItemsAtStakeAlone() const { return OtherAtStake() ? 0 : ItemsAtStake(); }
    int ItemsAtStakeTogether() const { return OtherAtStake() ? ItemsAtStake() : 0; }
    void Report(std::string_view what) const;

    // --- In the menu and in levels
    bool HasNews() const { return stored.Progress() != stored.shownProgress.Get(); }
    void ShowNews(MenuTurn turn);
    void ShowRewards(const CollectionProgress& now, const MenuTurn& turn);
    void ShowSeenProgress(EventProgressHudElement& shown) const;
    void ShowIntro(MenuTurn turn);
    void OnBarClick();
    void OnWinSetUp(const PopupWinSetupEvent& setUp);
    void ShowItemsAtStake(Node& popup, int items) const;
    void ShowAllAtStake(Node& popup, int items) const;
    bool RequireTestMode() const;  // logs an error and returns false outside the test mode

    const HerbariumCandyEventMetaData& data;
    HerbariumCandyProfiler stored{data};
    std::optional<int> testItems;  // in test mode, what a won level brings
    const std::unique_ptr<Reward> collected;
    bool isLevelCounted = false;  // whether the running level counts

    LevelFate level{{.begun = {*this, &Event::OnLevelBegun},
                     .won = {*this, &Event::OnLevelWon},
                     .givenUp = {*this, &Event::OnLevelGivenUp}}};
    Hears<PopupWinSetupEvent> winSetUp{*this, &Event::OnWinSetUp};
    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::HearbaruimCandy,
                               .atStake = {*this, &Event::ItemsAtStakeAlone},
                               .look = data.Look("RewardLoss"),
                               .show = {*this, &Event::ShowItemsAtStake}}};
    // If two collections would lose items, one popup warns for both.
    RewardLossWarning commonWarning{{.priority = RewardLossWarningsPriorities::HearbaruimCandy,
                                     .atStake = {*this, &Event::ItemsAtStakeTogether},
                                     .look = "liveops/collection/RewardLoss",
                                     .show = {*this, &Event::ShowAllAtStake}}};
    CollectionLevelEntriesAnalyticsHandler levelAnalytics{data.generalName};
    std::optional<CollectionBar> bar;
    MenuTask news{
        MainMenuTasksPriorities::EventProgressHudElementTask, {*this, &Event::HasNews}, {*this, &Event::ShowNews}};
    Intro intro{MainMenuTasksPriorities::HerbariumCandyIntro,
                Often::Once(stored.key + "_IntroShown"),
                {*this, &Event::ShowIntro}};
};

}  // namespace Collection
