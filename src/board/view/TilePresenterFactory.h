#pragma once

#include <unordered_map>

#include "board/view/TilePresenter.h"
#include "foundation/platform/ObjectPool.h"

class Type;

// Gives tiles their views and takes them back, so that the views can be used again.
class TilePresenterFactory : public Base {
  public:
    // Makes the views of the most frequent tiles in advance, so that none has to be made while they fall.
    void Setup();
    TilePresenter& CreateFor(Tile& tile, Node& parent);

    void Describe(Fields& field) override;

  private:
    using Pool = VornhalComponentObjectPool<TilePresenter>;
    Pool& PoolFor(const Tile& tile);
    static void Release(TilePresenter& view, Pool& pool);

    int reserveCount = 0;  // how many views of beads are made in advance
    Ref<Node> poolingContainer;
    std::unordered_map<const Type*, Pool> pools;
};
