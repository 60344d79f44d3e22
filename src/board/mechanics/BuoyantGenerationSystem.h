/*
 * Declares the swimmer generation system for buoyants, which supplies the tile to create and
 * leaves the scheduling to its base class.
 */
#pragma once

#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/SwimmerGenerationSystem.h"

class TileFactory;

class BuoyantGenerationSystem : public SwimmerGenerationSystem {
  public:
    explicit BuoyantGenerationSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // a level without buoyants has no such system
    // Makes one buoyant in a colour chosen by tileSourceSystem.
    Tile& Create() override;

    TileFactory& tileFactory;
    Ptr<TileSourceSystem> tileSourceSystem;
};
