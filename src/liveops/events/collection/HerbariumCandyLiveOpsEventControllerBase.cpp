/*
 * Runs the rules that the collections share and keeps their progress in `stored`. If a level
 * counted when it began, winning it adds its items to a stash, which pays for one step after
 * another, and each reward is applied at that moment. The menu catches up later: the bar plays the
 * difference between the progress that was shown and the present one, then the rewards appear, and
 * only after that is the new progress stored as seen.
 */
#include "liveops/events/collection/HerbariumCandyLiveOpsEventControllerBase.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/ResourcePlace.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/collection/HerbariumCandyPopups.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace Collection {

namespace {

struct HerbariumCandyBaseLiveOpsLogTag : LogTag {};
const Named<HerbariumCandyBaseLiveOpsLogTag, LogTag> namedTag("HerbariumCandyBaseLiveOpsLogTag");

void Together(const std::function<void()>& change) { KeyValues().Together(change); }

}  // namespace

void CollectionProgress::Describe(Fields& field) {
    field("passedSteps", passedSteps);
    field("items", items);
}

bool CollectionLevelEntriesAnalyticsHandler::ShouldSendEvent() const { return OrdinaryLevel::Current().has_value(); }

HerbariumCandyLiveOpsEventControllerBase::HerbariumCandyLiveOpsEventControllerBase(
    const HerbariumCandyEventMetaData& data, std::unique_ptr<Reward> collected)
    : data(data), collected(std::move(collected)) {
    // Has to come before everything that reads a step, as the code below indexes the steps without
    // checking again. Begin follows, so that Stash finds a step that was entered properly.
    data.ThrowIfUnsound(CurrentEventStepIndex());
    Begin();
    Stash(0);  // newer data may ask for fewer items than the player has
    bar.emplace(data.Look("EventProgress"), data, Delegate<EventProgressHudElement&>(*this, &Event::ShowSeenProgress),
                Delegate<>(*this, &Event::OnBarClick));
}

// If the player has not yet seen a reward that he got, the event goes on even after its time is over.
Standing HerbariumCandyLiveOpsEventControllerBase::StandingOf(const HerbariumCandyEventMetaData& data) {
    const HerbariumCandyProfiler stored(data);
    // Asked before the finish flag: a player who has completed the last step but has not seen its
    // reward is still owed something.
    if (stored.shownProgress.Get().passedSteps < stored.Progress().passedSteps) return Standing::Owed;
    return stored.isPlayerFinishedEvent.Get() ? Standing::Done : Standing::Playing;
}

// --- The rules

void HerbariumCandyLiveOpsEventControllerBase::Begin() {
    // A missing value counts as true, so this passes once for each set of stored values.
    if (!stored.isFirstActivation.Get(true)) return;
    Together([this] {
        stored.isFirstActivation.Set(false);
        EnterStep(0);
    });
    Report("StepEntry:0");
}

// Asked when a level begins: one that was begun in time also counts if it is won after the end.
bool HerbariumCandyLiveOpsEventControllerBase::DoesLevelCount() const {
    return !data.IsSurelyOver() && !stored.isPlayerFinishedEvent.Get() && OrdinaryLevel::Current();
}

void HerbariumCandyLiveOpsEventControllerBase::OnLevelWon() {
    // Cleared even if the level does not count. Otherwise OnWinSetUp would show the items of an
    // earlier win again.
    collected->count = 0;
    // Taking the flag away makes sure that one level is not stashed twice.
    if (!std::exchange(isLevelCounted, false)) return;
    collected->count = testItems.value_or(GetNewCollectedCount());
    Stash(collected->count);
}

void HerbariumCandyLiveOpsEventControllerBase::Stash(int items) {
    if (stored.isPlayerFinishedEvent.Get()) return;
    const int before = CurrentEventStepIndex();
    Together([this, items] {
        // Zero items are a valid call, which only settles the steps that the stash can already pay
        // for.
        if (items > 0) stored.stashedItems.Set(StashedItemsCount() + items);
        TryGoToNextSteps();
    });
    // Several steps can be passed at once: going from step 2 to step 4 reports entries 3 and 4.
    for (int step = before + 1; step <= CurrentEventStepIndex(); ++step) Report(fmt::format("StepEntry:{}", step));
    // Reported once, because an event that was finished earlier has already returned at the top.
    if (stored.isPlayerFinishedEvent.Get()) Report("EventFinished");
}

void HerbariumCandyLiveOpsEventControllerBase::TryGoToNextSteps() {
    // One win can pay for several steps. If the steps need 5 and 10 items and 18 are stashed, the
    // first leaves 13, the second leaves 3, and the player stands in the third.
    while (!stored.isPlayerFinishedEvent.Get() && StashedItemsCount() >= CurrentStep().needingItemCount) {
        const StagedEventStep& passed = CurrentStep();
        // Must run before EnterStep, which changes the current index and the end time that decide
        // about the extra reward.
        ApplyStepRewards(passed);
        stored.stashedItems.Set(StashedItemsCount() - passed.needingItemCount);
        // The last step is never left. Its index stays stored, so CurrentStep() remains valid, and
        // the flag alone marks the end.
        if (&passed == &data.steps.back())
            stored.isPlayerFinishedEvent.Set(true);
        else
            EnterStep(CurrentEventStepIndex() + 1);
    }
}

void HerbariumCandyLiveOpsEventControllerBase::ApplyStepRewards(const StagedEventStep& step) const {
    const ResourcePlace from({"Misc", GeneralName()});
    if (const std::unique_ptr<Reward> extra = HasActiveRewardMania() ? step.GetManiaReward() : nullptr) {
        extra->Apply();
        // Noted because the rewards are shown later, when the end time of this step has been
        // overwritten and can no longer tell whether it was quick.
        QuickSteps quick = stored.quickSteps.Get();
        quick.steps.push_back(CurrentEventStepIndex());
        stored.quickSteps.Set(quick);
    }
    step.GetNormalReward()->Apply();
    Events().Propagate(OnHerbariumCandyRewardGivingFinished(GeneralName()));
}

void HerbariumCandyLiveOpsEventControllerBase::EnterStep(int stepIndex) const {
    const bool hasExtraReward = data.rewardManiaDurationInSecond > 0 && data.steps[stepIndex].GetManiaReward();
    stored.currentStep.Set(stepIndex);
    // Without an extra reward the end is set to now, which leaves no time and replaces what the
    // previous step had stored.
    stored.rewardManiaEndTime.Set(
        UtcNow() + TimeSpan(std::chrono::seconds(hasExtraReward ? data.rewardManiaDurationInSecond : 0)));
}

TimeSpan HerbariumCandyLiveOpsEventControllerBase::GetRewardManiaRemainedTime() const {
    // The data may have lost its duration since the end time was stored, and then the stored time
    // must not count.
    if (data.rewardManiaDurationInSecond < 1) return {};
    const DateTime now = UtcNow();
    // A missing end time is read as now and a past one is cut off, so the result is zero in both
    // cases and never negative.
    return std::max(stored.rewardManiaEndTime.Get(now) - now, TimeSpan());
}

void HerbariumCandyLiveOpsEventControllerBase::Report(std::string_view what) const {
    // Entering step 3 of the candy event is sent as "Candy:StepEntry:3".
    AnalyticsManager::SendEvent(Fact(fmt::format("{}:{}", data.generalName, what)));
}

// --- In the menu

void HerbariumCandyLiveOpsEventControllerBase::ShowSeenProgress(EventProgressHudElement& shown) const {
    const CollectionProgress seen = stored.shownProgress.Get();
    // A count of passed steps can lie one beyond the last index: 14 passed steps of 14 would give
    // index 14, so the last step, 13, is shown instead.
    const std::size_t step = std::clamp(seen.passedSteps, 0, int(data.steps.size()) - 1);
    shown.ShowProgress(data.steps[step], seen.items);
}

void HerbariumCandyLiveOpsEventControllerBase::ShowNews(MenuTurn turn) {
    // `now` is a snapshot that travels through the bar and the rewards. Items that arrive
    // meanwhile are not in it, so they are still news afterwards.
    const CollectionProgress seen = stored.shownProgress.Get(), now = stored.Progress();
    StagedEventProgressData progress;
    progress.lastReachedStep = CurrentStep();
    progress.previousStashedItemsCount = seen.items;
    progress.currentStashedItemsCount = now.items;
    progress.isPlayerFinishedEvent = stored.isPlayerFinishedEvent.Get();
    // The number of seen steps is also the index of the first unseen one: with 2 seen and 4
    // passed, steps 2 and 3 are played.
    for (int step = seen.passedSteps; step < now.passedSteps; ++step)
        progress.finishedSteps.push_back(data.steps.at(step));
    bar->Play(progress, {*this, [this, now, turn] { ShowRewards(now, turn); }});
}

// The event may end as soon as the rewards are stored as seen, so that is done last. If the player has opened something
// while the bar was growing, the rewards do not cover it, and the next menu plays the bar again.
void HerbariumCandyLiveOpsEventControllerBase::ShowRewards(const CollectionProgress& now, const MenuTurn& turn) {
    if (!As<MainMenu>(GameManager::Instance()->CurrentPopup())) return turn.End();
    RewardList rewards;
    const std::vector<int> quick = stored.quickSteps.Get().steps;
    // The player has had these rewards since ApplyStepRewards ran. Here they are built again from
    // the data to be shown.
    for (int step = stored.shownProgress.Get().passedSteps; step < now.passedSteps; ++step) {
        rewards.push_back(data.steps.at(step).GetNormalReward());
        std::unique_ptr<Reward> extra = data.steps.at(step).GetManiaReward();
        // An extra reward in the data is not enough, as the player only got it if the step was
        // noted as quick.
        if (extra && std::ranges::count(quick, step) > 0) rewards.push_back(std::move(extra));
    }
    const auto onSeen = [this, now, turn] {
        stored.shownProgress.Set(now);
        turn.GoOn();
    };
    Rewards::Show(rewards, {*this, onSeen}, {.delayBeforeClosing = 1});
}

void HerbariumCandyLiveOpsEventControllerBase::ShowIntro(MenuTurn turn) {
    if (data.IsOver() || stored.isPlayerFinishedEvent.Get()) return;
    // The popup is loaded asynchronously, so the callback holds the turn and ends it once the
    // popup is filled.
    const auto setUp = [this, turn](Popup_HerbariumCandyIntro& popup) {
        popup.Setup(*this);
        turn.End();
    };
    OpenPopupAsync<Popup_HerbariumCandyIntro>(data.Look("Popup_HerbariumCandyIntro"), {*this, setUp});
}

void HerbariumCandyLiveOpsEventControllerBase::OnBarClick() {
    // Until the introduction has been shown, a click on the bar brings it up instead of the list
    // of steps.
    if (!intro.WasShown()) return intro.Open();
    OpenPopupAsync<Popup_HerbariumCandyProgress>(
        data.Look("Popup_HerbariumCandyProgress"),
        {*this, [this](Popup_HerbariumCandyProgress& popup) { popup.Setup(*this); }});
}

// --- In levels

void HerbariumCandyLiveOpsEventControllerBase::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    if (collected->count > 0) setUp.winPopup.CreateRewardPresentationAtBottom(*collected, 0);
}

// After the end of the event, items are only worth something if they complete a step.
int HerbariumCandyLiveOpsEventControllerBase::ItemsAtStake() const {
    if (!isLevelCounted) return 0;
    const int items = GetNewCollectedCount();
    // With 4 items stashed and 10 needed, 5 more are worth nothing after the end and give 0, while
    // 6 complete the step and give 6.
    return data.IsOver() && StashedItemsCount() + items < CurrentStep().needingItemCount ? 0 : items;
}

void HerbariumCandyLiveOpsEventControllerBase::ShowItemsAtStake(Node& popup, int items) const {
    popup.FindNode("countText")->Get<TextAdapter>()->SetText(std::to_string(items));
}

Ptr<const HerbariumCandyLiveOpsEventControllerBase> HerbariumCandyLiveOpsEventControllerBase::OtherAtStake() const {
    for (const Ptr<Event>& other : ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<Event>())
        if (other->data.generalName != data.generalName && other->ItemsAtStake() > 0) return *other;
    return nullptr;
}

void HerbariumCandyLiveOpsEventControllerBase::ShowAllAtStake(Node& popup, int items) const {
    const auto show = [&popup](const Event& event, int count) {
        // The common popup needs a text node named after each event that it shows, such as
        // "CandyText".
        popup.FindNode(event.GeneralName() + "Text")->Get<TextAdapter>()->SetText(std::to_string(count));
    };
    show(*this, items);
    if (const Ptr<const Event> other = OtherAtStake()) show(*other, other->ItemsAtStake());
}

// --- For developers

bool HerbariumCandyLiveOpsEventControllerBase::RequireTestMode() const {
    if (!testItems) DebugPro::LogError<HerbariumCandyBaseLiveOpsLogTag>("Please active test mode first!");
    return testItems.has_value();
}

void HerbariumCandyLiveOpsEventControllerBase::Debug_SetActiveTestMode() {
    // Having a value is what marks the test mode. Until a count is entered, won levels bring
    // nothing.
    testItems = 0;
    stored = HerbariumCandyProfiler(data, "_TestMode");
}

void HerbariumCandyLiveOpsEventControllerBase::Debug_SetActiveReleaseMode() {
    testItems.reset();
    stored = HerbariumCandyProfiler(data);
}

void HerbariumCandyLiveOpsEventControllerBase::Debug_SetNewCollectedBeadsCount(int count) {
    if (RequireTestMode()) testItems = count;
}

void HerbariumCandyLiveOpsEventControllerBase::Debug_SetLastReachedStep(int stepIndex) {
    if (!RequireTestMode()) return;
    if (stepIndex < 0 || stepIndex >= int(data.steps.size()))
        return DebugPro::LogError<HerbariumCandyBaseLiveOpsLogTag>("Entered step index is not valid!");
    // This also starts the time for the extra reward anew. The stash stays as it is.
    EnterStep(stepIndex);
    stored.isPlayerFinishedEvent.Set(false);  // in case the end was tried out before
    // Comes last, to copy the finished state. It makes the jump count as seen, so the menu does
    // not play it or show rewards for skipped steps.
    stored.shownProgress.Set(stored.Progress());
}

}  // namespace Collection
