#pragma once

#include "board/view/TilePresenter.h"

// Holds the string of a balloon.
class BalloonTiedTilePresenter : public TilePresenter {
  public:
    // Moves the string into another node, so that it lies over the pieces on its way. It still goes with this view.
    void SetRopeParent(Node& parent);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    Ref<Rig> ropeSkeletonGraphic;
};
