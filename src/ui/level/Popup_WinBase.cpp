/*
 * Runs what win popups have in common: their setup, a chain of tasks, the row of rewards and the
 * way out. Setup lets listeners and the subclass add content, then executes the tasks; OnTasksDone
 * lifts the blocker and allows Skip. Rewards are kept one per type in bottomRewardPresentations,
 * and a later one of the same type flies into the first. StartCollectingBottomRewards finally
 * sends the row to the counters.
 */
#include "ui/level/Popup_WinBase.h"

#include <algorithm>

#include "board/engine/GameplayController.h"
#include "economy/Rewards.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "ui/rewards/RewardPresentationFactory.h"

const Named<Popup_WinBase, GameState> namedWinBase("Popup_WinBase");
const Named<Popup_WinCeleberation, GameState> namedWinCeleberation("Popup_WinCeleberation");

namespace {
constexpr float FollowSpeed = 750;  // units per second
}

void Popup_WinBase::Setup(GameplayController& newGameplayController, int newScore, Delegate<> newOnExit) {
    // The members are set before the first event, since listeners and InternalSetup may already
    // read the score or replace onExit.
    gameplayController = newGameplayController;
    score = newScore;
    onExit = std::move(newOnExit);
    blockerObject->SetActive(true);

    EventManager& events = Events();
    events.Propagate(PopupWinOpenedEvent(*this), this);
    // Runs between the events, so the subclass's own rewards come first in the row and those that
    // listeners add afterwards can merge into them.
    InternalSetup();
    events.Propagate(PopupWinSetupEvent(*this), this);
    // Comes last, so that tasks added by listeners or by InternalSetup are in the chain when it
    // starts.
    taskChain.Execute({*this, &Popup_WinBase::OnTasksDone}, {});
}

void Popup_WinBase::OnTasksDone() {
    blockerObject->SetActive(false);
    canSkip = true;
}

void Popup_WinBase::AddTask(std::shared_ptr<LevelWinPopupTask> task, int priority, std::string_view id) {
    taskChain.AddTask(std::move(task), priority, id);
}

void Popup_WinBase::CreateRewardPresentationAtBottom(const Reward& reward, float movingDelay) {
    const Ptr<BaseRewardPresentation> presentation =
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::BottomValue, reward, GetNode());
    if (presentation) AddRewardPresentationAtBottom(*presentation, movingDelay);
}

void Popup_WinBase::AddRewardPresentationAtBottom(BaseRewardPresentation& rewardPresentation, float movingDelay) {
    const Reward& reward = rewardPresentation.PresentingReward();
    const Ptr<BaseRewardPresentation> existing = TryFindBottomRewardPresentation(reward);
    // Covers only coins that join others. If 50 lie in the row and 20 are added, the counter drops
    // by another 20; for the first coins Popup_Win does this itself.
    if (existing && As<CoinReward>(reward))  // the counter must not show them before they arrive
        if (const Ptr<HudElement> coins = hudPresentationController->TryGetHudElement(HudType::Coin))
            coins->Counter().AddDelta(-reward.count);

    rewardPresentation.GetNode().SetParent(*bottomRewardCreationPositionHolder->Parent());  // to grow with the panel
    // Set after the change of parent, so the reward starts at the holder whatever the panel's own
    // position and scale.
    rewardPresentation.GetNode().SetWorldPosition(bottomRewardCreationPositionHolder->WorldPosition());
    if (!existing) {
        rewardPresentation.FollowTarget(bottomRewardLayoutController->GetNewCell(), FollowSpeed, movingDelay, true, {});
        // Only the first reward of a type enters the list. TryFindBottomRewardPresentation relies
        // on this, as it returns the first match.
        bottomRewardPresentations.push_back(rewardPresentation);
        return;
    }
    // The target is held by a Ref, because it may be gone when the reward arrives. The delegate is
    // bound to the flying reward, whose amount must not be added again once
    // StartCollectingBottomRewards has merged and destroyed it.
    const auto merge = [into = Ref(*existing), &rewardPresentation] {
        if (into) into->AddToPresentingAmount(rewardPresentation.PresentingReward());
        rewardPresentation.GetNode().Destroy();
    };
    rewardPresentation.FollowTarget(existing->GetNode(), FollowSpeed, movingDelay, true, {rewardPresentation, merge});
}

// Compares the type and not the amount, so 20 coins match 50 coins. Presentations that no longer
// exist are skipped.
Ptr<BaseRewardPresentation> Popup_WinBase::TryFindBottomRewardPresentation(const Reward& forReward) const {
    for (const Ref<BaseRewardPresentation>& presentation : bottomRewardPresentations)
        if (presentation && TypeOf(presentation->PresentingReward()) == TypeOf(forReward)) return *presentation;
    return nullptr;
}

void Popup_WinBase::StartCollectingBottomRewards() {
    // A quick player need not wait for rewards that still fly into another one.
    const Ptr<Node> panel = bottomRewardCreationPositionHolder->Parent();
    for (const Ref<BaseRewardPresentation>& late : GetNode().FindAll<BaseRewardPresentation>()) {
        const Ptr<BaseRewardPresentation> into = TryFindBottomRewardPresentation(late->PresentingReward());
        // Leaves out rewards without a partner in the row, the row's own entries, and
        // presentations that are not on the panel.
        if (!into || into.Get() == late.Get() || late->GetNode().Parent() != panel) continue;
        into->AddToPresentingAmount(late->PresentingReward());
        late->GetNode().Destroy();
    }
    // Starts after the merging, so that 50 coins with 20 still on their way are collected as 70.
    for (const Ref<BaseRewardPresentation>& presentation : bottomRewardPresentations)
        if (presentation) presentation->StartCollectingRewardEffect(*hudPresentationController);
}

void Popup_WinBase::Skip() {
    // Reads and clears the flag in one step, so a second call does nothing. Before the tasks are
    // done the flag is still false.
    if (!std::exchange(canSkip, false)) return;
    blockerObject->SetActive(true);
    onSkip();
}

// Runs the delegate stored last, by Setup or by OverrideExiting.
void Popup_WinBase::OnExitClick() { onExit(); }

void Popup_WinBase::Describe(Fields& field) {
    GameState::Describe(field);
    field("hudPresentationController", hudPresentationController);
    field("hookContainer", hookContainer);
    field("bottomRewardLayoutController", bottomRewardLayoutController);
    field("bottomRewardCreationPositionHolder", bottomRewardCreationPositionHolder);
    field("blockerObject", blockerObject);
    field("onSkip", onSkip);
    field.Call("StartCollectingBottomRewards", &Popup_WinBase::StartCollectingBottomRewards);
    field.Call("Skip", &Popup_WinBase::Skip);
    field.Call("OnExitClick", &Popup_WinBase::OnExitClick);
}

// Has to come before Skip or OnGoalsDoneMessageFinished, which do nothing but call the delegates
// stored here.
void Popup_WinCeleberation::Setup(Delegate<> newOnSkipAction, Delegate<> newOnGoalsDoneMessageFinished) {
    onSkipAction = std::move(newOnSkipAction);
    onGoalsDoneMessageFinished = std::move(newOnGoalsDoneMessageFinished);
}

void Popup_WinCeleberation::Describe(Fields& field) {
    GameState::Describe(field);
    field.Call("Skip", &Popup_WinCeleberation::Skip);
    field.Call("OnGoalsDoneMessageFinished", &Popup_WinCeleberation::OnGoalsDoneMessageFinished);
}
