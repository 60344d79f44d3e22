#pragma once

#include "board/view/TilePresenter.h"

// The last hit leaves it as it is: it falls apart when its chicks come out.
class ChickenNestTilePresenter : public TilePresenter {
  public:
    void PlayDestroyingAnimation() { PlayHit(true, {}); }

  protected:
    void PlayHitAnimation(Delegate<> onCompleted) override;
};
