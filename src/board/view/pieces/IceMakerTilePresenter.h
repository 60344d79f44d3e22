#pragma once

#include <vector>

#include "board/view/TilePresenter.h"

// Throws the ice cubes that are visible in it.
class IceMakerTilePresenter : public TilePresenter {
  public:
    void StartPoping() { Play("bounce"); }
    void StartRemoving(Delegate<> onRemovingCompleted);
    // Takes out random cubes of those that are left. They are hidden, but their positions say where their copies start.
    std::vector<Ptr<Node>> PopRandomIceCubes(std::size_t count);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    Ref<Node> iceCubesContainer;
    std::vector<Ptr<Node>> iceCubes;
};
