#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

struct CreatedMatchesData;
class EventManager;
struct Match;
class Tile;
class TileFactory;
class TileStack;

// Creates an explosive where four or more tiles matched. It takes the place of the tile that came to rest last; after a
// swap, this is the one that the player moved.
class ExplosionCreationSystem : public GameplaySystem {
  public:
    explicit ExplosionCreationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

    // Whether an explosive still waits for this stack to be unlocked. Until then, the stack must stay.
    bool IsAwaiting(const TileStack& tileStack) const;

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
    std::vector<ExplosivePlacementData> pendingExplosives;  // waiting until their stacks are unlocked
};
