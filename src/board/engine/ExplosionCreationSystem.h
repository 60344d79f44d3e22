#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

struct CreatedMatchesData;
class EventManager;
struct Match;
class Tile;
class TileFactory;
class TileStack;

// Leaves an explosive behind where four tiles or more matched: in place of the one that came to rest last, which after
// a swap is the one that the player moved.
class ExplosionCreationSystem : public GameplaySystem {
  public:
    explicit ExplosionCreationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    struct ExplosivePlacementData {
        Ptr<TileStack> tileStack;
        Ptr<Tile> tile;
    };

    void TryCreateExplosiveItemFor(const Match& match);
    void TryPlace(const ExplosivePlacementData& placement);

    CreatedMatchesData& createdMatchesData;
    TileFactory& tileFactory;
    EventManager& eventManager;
    std::vector<ExplosivePlacementData> pendingExplosives;  // their stacks are locked
};
