#pragma once

#include "board/view/TilePresenter.h"

// Shows the seams to the neighbours that it is sewn to, until they all disappear.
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
