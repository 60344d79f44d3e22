#pragma once

#include <deque>

#include "board/model/TileColor.h"
#include "board/view/TilePresenter.h"
#include "kit/Ordered.h"

// Each hit takes a slice, which flies to its goal. The others stay where they are.
class CakeTilePresenter : public TilePresenter {
  public:
    // Each call returns the next slice that was taken but has not left yet, or nothing when there is none.
    Ptr<Node> GetPendingToRemoveCakeSlice();

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;

  private:
    Ref<Image> leavingSlice;       // never visible itself, only copied
    OrderedSet<TileColor> slices;  // of the whole cake
    std::deque<TileColor> pendingToRemoveCakeSlices;
    Connection removed;
};
