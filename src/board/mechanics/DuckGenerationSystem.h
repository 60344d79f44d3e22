/*
 * Supplies a level with ducks that carry the configured items. The base class schedules them and
 * calls Create for each new one. The item types have to be set before Start, which already checks
 * them for honey jars.
 */
#pragma once

#include <vector>

#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/SwimmerGenerationSystem.h"
#include "board/model/kinds/Duck.h"

class TileFactory;

class DuckGenerationSystem : public SwimmerGenerationSystem {
  public:
    explicit DuckGenerationSystem(GameplayController& gameplayController);

    // What new ducks carry.
    void SetChildTilesTypes(std::vector<const Type*> types) { childTilesTypes = std::move(types); }

    void Start() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // a level without ducks has no such system
    Tile& Create() override;
    void KeepHoneySystemActive();

    TileFactory& tileFactory;
    HoneyExpansionActivatingData& honeyExpansionActivatingData;
    // Set in Start; Create needs it to choose colours.
    Ptr<TileSourceSystem> tileSourceSystem;
    std::vector<const Type*> childTilesTypes;
};
