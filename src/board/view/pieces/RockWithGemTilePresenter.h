/*
 * Adds to a tile's view a gem node that callers can read.
 */
#pragma once

#include "board/view/TilePresenter.h"

class RockWithGemTilePresenter : public TilePresenter {
  public:
    const Node& GetGemFlyerMolde() const { return *gemFlyerMolde; }
    void Describe(Fields& field) override;

  private:
    Ref<Node> gemFlyerMolde;
};
