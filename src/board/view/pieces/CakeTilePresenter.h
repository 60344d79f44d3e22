#pragma once

#include <deque>

#include "board/model/TileColor.h"
#include "board/view/TilePresenter.h"

// Each hit takes a slice, which flies to its goal.
class CakeTilePresenter : public TilePresenter {
  public:
    // Of the slices that were taken and have not left yet, the first; absent when there is none.
    Ptr<Node> GetPendingToRemoveCakeSlice();

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;

  private:
    Ref<Image> leavingSlice;  // never seen itself
    std::deque<TileColor> pendingToRemoveCakeSlices;
    Connection removed;
};
