#pragma once

#include "board/view/TilePresenter.h"

// A root's head, or one of its lengths: these come out of the one before, and go back into it.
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
