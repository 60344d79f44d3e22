#pragma once

#include "board/model/TileStates.h"
#include "board/view/TilePresenter.h"

// One rope of a blanket. Its clips are named after the hits that it has taken: "1" shows it after the first hit, and
// "1_2" plays the second one.
class BlanketRopeTilePresenter : public Base {
  public:
    BlanketRopeDirection Direction() const { return direction; }
    void SetupRope(int hitsRemaining);
    void PlayRopeHitAnimation(int newHitsRemaining, Delegate<> onCompleted);  // the last hit tears the rope

    void Describe(Fields& field) override;

  private:
    void PlayAnimation(const std::string& animation, Delegate<> onCompleted);

    BlanketRopeDirection direction = BlanketRopeDirection::None;
    int maxAnimationHits = 3;
    int currentHitsRemaining = 0;
    Ref<Rig> skeletonGraphic;
};

// Hits tear its ropes, and leave the blanket itself alone.
class BlanketTilePresenter : public TilePresenter {
  public:
    // Call this before the blanket has counted the hit.
    void PlayRopeHitAnimation(BlanketRopeDirection actualDirection, Delegate<> onCompleted);
    void PlayDestroyAnimation(Delegate<> onCompleted, float duration);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    std::vector<Ref<BlanketRopeTilePresenter>> ropePresenters;
    Vector3 targetScale{1, 0, 1};
};
