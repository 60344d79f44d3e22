#pragma once

#include <vector>

#include "board/view/TilePresenter.h"

// Throws the cubes that are seen in it.
class IceMakerTilePresenter : public TilePresenter {
  public:
    void StartPoping() { Play("bounce"); }
    void StartRemoving(Delegate<> onRemovingCompleted);
    // Any of those left. They are no longer seen, but tell where their copies start.
    std::vector<Ptr<Node>> PopRandomIceCubes(std::size_t count);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    Ref<Node> iceCubesContainer;
    std::vector<Ptr<Node>> iceCubes;
};
