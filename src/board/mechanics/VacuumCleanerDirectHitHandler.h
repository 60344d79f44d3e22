#pragma once

#include "board/engine/HitHandler.h"
#include "board/engine/Records.h"

class ExplosionActivationGatheringSystem;
class RainbowActivationGatheringSystem;

// Clears whole squares: hits their tiles and their grass until nothing is left, and sets off explosives and rainbows.
class VacuumCleanerDirectHitHandler : public HitHandler<VacuumCleanerHitData> {
  public:
    explicit VacuumCleanerDirectHitHandler(GameplayController& gameplayController);
    void GenerateHits(HitGenerationSystem& hits) override;

  private:
    void HitAllTiles(TileStack& tileStack, HitGenerationSystem& hits);

    Ptr<ExplosionActivationGatheringSystem> explosionActivationGatheringSystem;
    Ptr<RainbowActivationGatheringSystem> rainbowActivationGatheringSystem;
};
