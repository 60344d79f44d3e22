#pragma once

#include <vector>

#include "board/view/IGoalTargetGathering.h"
#include "board/view/TilePresenter.h"

// Animals that sit still and go elsewhere now and then.

class ClimberTilePresenter : public TilePresenter {
  public:
    void PlayFlyEffect();   // until the next one
    void PlayIdleEffect();  // begins when it likes to

  protected:
    void InternalSetup() override { PlayIdleEffect(); }
};

class LadyBugTilePresenter : public ClimberTilePresenter {};

class ButterflyTilePresenter : public ClimberTilePresenter, public IGoalTargetGathering {
  public:
    void OnGoalTargetGathering() override { PlayFlyEffect(); }
};

// Not seen behind a thick hedge, until it leaves.
class RabbitTilePresenter : public TilePresenter {
  public:
    void PlayDestroyAnimation(Delegate<> onCompleted);

  protected:
    void InternalSetup() override;
    void Update() override;

  private:
    bool isLeaving = false;
};

// Carries its items in a row. Once it is hit it stays as it is, until it goes.
class DuckTilePresenter : public TilePresenter {
  public:
    void PlayAppearAnimation(Delegate<> onCompleted);
    void PlayDisapperAnimation(Delegate<> onCompleted);
    void PlayDestroyingAnimation();
    // The front one; whoever takes it out of the row throws it.
    Node& GeCurrentItem() const { return itemsGrid->ChildAt(0); }

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void PlayItemAnimation(std::string_view clip);

    Ref<Node> itemsGrid;
    Ref<Image> sampleMolde;
    Ref<Rig> itemsGridAnimation;
    std::string currentItemAnimation;
    float itemDistance = 0;
    bool isHitted = false;
};
