#pragma once

#include "board/view/TilePresenter.h"

// The last hit does not change its looks. It falls apart later, when the chicks come out.
class ChickenNestTilePresenter : public TilePresenter {
  public:
    void PlayDestroyingAnimation() { PlayHit(true, {}); }

  protected:
    void PlayHitAnimation(Delegate<> onCompleted) override;
};
