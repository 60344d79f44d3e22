#pragma once

#include <vector>

#include "board/engine/CreationController.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Honey.h"

class TileFactory;

// A destroyed honey jar leaves honey on its square.
class HoneyJarSpillingSystem : public MechanicSystem {
  public:
    explicit HoneyJarSpillingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // jars may come during the level
    void Collect();
    void Spill();

    TileFactory& tileFactory;
    CreationController& creationController;
    HoneyGenerationData& honeyGenerationData;
    std::vector<Ptr<CellStack>> pendingCellStacksToCreateHoney;
};
