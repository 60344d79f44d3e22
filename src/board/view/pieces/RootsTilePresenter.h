#pragma once

#include "board/view/TilePresenter.h"

// The head of a root, or one of its segments. A segment grows out of the one before it, and goes back into it.
class RootsTilePresenter : public TilePresenter {
  public:
    void PlayGrowAnimation(Delegate<> onCompleted);
    void PlayDestroyAnimation(Delegate<> onCompleted);
    void PlayIdleAnimation();

    void Describe(Fields& field) override;

  private:
    std::string GrowAnimation;
    std::string DestroyAnimation;
};
