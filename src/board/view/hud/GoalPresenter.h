#pragma once

#include "board/engine/GoalTracker.h"
#include "foundation/platform/Base.h"
#include "runtime/motion/Particles.h"
#include "runtime/templates/Reaction.h"
#include "ui/TextAdapter.h"

// Shows how many pieces a goal still needs. A piece that flies to this counter is already counted by the rules, but the
// player sees it as missing until it arrives.
class GoalPresenter : public Base {
  public:
    void Setup(Ptr<Node> goalIcon, GoalTracker& tracker);
    GoalTracker& Tracker() const { return *goalTracker; }

    int RemainingAmount() const { return goalTracker->RemainingAmount() + pendingGatherings; }
    bool IsMissingAny() const { return goalTracker->RemainingAmount() > departedInThisFrame; }
    void UpdateRemainingAmount();

    // Called when a piece leaves for this counter, and when it arrives.
    void IncreasePendingGatherings() {
        ++departedInThisFrame;
        ChangePendingGatherings(1);
    }
    void DecreasePendingGatherings() { ChangePendingGatherings(-1); }
    void PlayGatheringEffect() { collectItemParticle->Play(); }
    Vector3 TargetPosition() const { return targetItemContainer->WorldPosition(); }

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override { departedInThisFrame = 0; }

  private:
    void ChangePendingGatherings(int change);

    Ref<Node> targetItemContainer;
    Ref<Particles> collectItemParticle;
    Ref<TextAdapter> remainGoalText;
    Reaction onGoalReached;
    Reaction resetGoalReached;

    Ptr<GoalTracker> goalTracker;
    Connection increases, decreases;
    int pendingGatherings = 0;
    int departedInThisFrame = 0;  // pieces on their way here that the rules have yet to count
    bool isReached = false;
};
