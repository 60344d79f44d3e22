#pragma once

#include <deque>

#include "board/model/TileColor.h"
#include "board/view/TilePresenter.h"
#include "kit/Ordered.h"

// Each hit takes a slice, which flies to its goal. The others stay where they are.
class CakeTilePresenter : public TilePresenter {
  public:
    // Of the slices that were taken and have not left yet, the first; absent when there is none.
    Ptr<Node> GetPendingToRemoveCakeSlice();

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;

  private:
    Ref<Image> leavingSlice;       // never seen itself
    OrderedSet<TileColor> slices;  // when the cake was whole
    std::deque<TileColor> pendingToRemoveCakeSlices;
    Connection removed;
};
