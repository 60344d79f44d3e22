#pragma once

#include "board/engine/CreationController.h"
#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/IvyExpansionSystem.h"
#include "board/model/kinds/Obstacles.h"
#include "kit/Ordered.h"

// An ivy sack that is worn out bursts. Ivy takes root under and around it, and a bead overgrown by a bush takes its
// place.
class IvySackSystem : public MechanicSystem {
  public:
    explicit IvySackSystem(GameplayController& gameplayController);

    void Start() override { tileSourceSystem = gameplayController.GetSystem<TileSourceSystem>(); }
    void Update(float dt) override;

  private:
    bool HasWork() const override { return !ivySacks.empty(); }
    void Burst(IvySackTile& sack);
    void CreateIvyRootCellIn(CellStack& cellStack);

    CellFactory& cellFactory;
    TileFactory& tileFactory;
    CreationController& creationController;
    Ptr<IvyExpansionPresentationHandler> expansionPresentationHandler;
    Ptr<TileSourceSystem> tileSourceSystem;
    OrderedSet<Ptr<IvySackTile>> ivySacks;
};
