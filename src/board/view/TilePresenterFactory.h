#pragma once

#include <unordered_map>

#include "board/view/TilePresenter.h"
#include "foundation/platform/ObjectPool.h"

class Type;

// Gives tiles their views and takes them back: what appears and vanishes is only made once.
class TilePresenterFactory : public Base {
  public:
    // Makes the views of the most frequent tiles, so that nothing is made while they fall.
    void Setup();
    TilePresenter& CreateFor(Tile& tile, Node& parent);

    void Describe(Fields& field) override;

  private:
    using Pool = VornhalComponentObjectPool<TilePresenter>;
    Pool& PoolFor(const Tile& tile);
    static void Release(TilePresenter& view, Pool& pool);

    int reserveCount = 0;  // beads
    Ref<Node> poolingContainer;
    std::unordered_map<const Type*, Pool> pools;
};
