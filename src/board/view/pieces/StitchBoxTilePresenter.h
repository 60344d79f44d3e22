#pragma once

#include "board/view/TilePresenter.h"

// Is seen to be sewn to its neighbours, until they all go.
class StitchBoxTilePresenter : public TilePresenter {
  public:
    void HideAllConnectors();
    void PlayDestroyAnimation(Delegate<> onCompleted) { PlayHit(true, std::move(onCompleted)); }

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    bool hidesConnectors = false;
};
