#pragma once

#include <vector>

#include "board/model/TileColor.h"
#include "board/view/TilePresenter.h"

// Knows the slices that were taken and have not left yet.
class CakeTilePresenter : public TilePresenter {
  public:
    // The colour of the one taken first, or None.
    TileColor GetPendingToRemoveCakeSlice();

  protected:
    void InternalSetup() override;

  private:
    std::vector<TileColor> pendingToRemoveCakeSlices;
    Connection removed;
};
