#pragma once

#include <cstdint>
#include <typeinfo>
#include <vector>

#include "board/engine/FallBoard.h"
#include "board/engine/GameplaySystem.h"
#include "board/engine/SquareSet.h"

struct GeneratedTileStacksData;
struct StabilityControlData;

// Lets tile stacks fall from square to square. As soon as a stack starts to fall, it belongs to the square that it
// falls to, and only its position lags behind. It stays locked until it rests.
class PhysicsSystem : public GameplaySystem {
  public:
    explicit PhysicsSystem(GameplayController& gameplayController);

    void Update(float dt) override;

    // Tiles of exactly this class slide sideways off an obstacle even into squares that other tiles will reach from
    // above.
    template <class T>
    void SetSideFallPriorityFor() {
        sidefallPriorities.push_back(&typeid(T));
    }
    // To be called for every square around a wall or a rope that has changed.
    void UpdatePhysicBlockageFor(const CellStack& cellStack);

    // Whether a tile that is put on this empty square would fall further at once.
    bool CalculateCanTileStackFallThrough(const CellStack& cellStack);
    // No tile will come into the square from above.
    bool IsDownwardFlowStoppedFor(IntVector2 position);

    // If true, every square is checked in every frame. This changes nothing in how tiles fall, but costs time.
    void SetLooksEverywhere(bool newLooksEverywhere) { looksEverywhere = newLooksEverywhere; }

  private:
    static constexpr float FALL_ACCELERATION = 98;  // in squares per second, per second

    bool IsGravityAtRest() const;
    void ApplyGravity();
    void StartGeneratedTileStacks();
    void FindFallingTileStacks();
    void FindWhatMayMove();
    void AddOriginsOf(FallSquare& vacancy);
    void ApplyGravityTo(FallSquare& square);
    FallSquare* DestinationOf(const FallSquare& square);
    bool CanSideFall(const FallSquare& origin, FallSquare* destination, bool isClosed);
    bool IsProritizeForSideFalling(const Tile& tile) const;
    void StartMove(TileStack& tileStack, const FallSquare& origin, const FallSquare& destination);
    void Stop(TileStack& tileStack);
    void Advance(TileStack& tileStack, float dt);

    FallBoard fallBoard;
    const BoardActivity& activity;
    GeneratedTileStacksData& generatedTileStacksData;
    StabilityControlData& stabilityControlData;
    std::vector<const std::type_info*> sidefallPriorities;
    SquareSet mayMove;                          // squares whose tiles may move in this frame
    std::vector<TileStack*> fallingTileStacks;  // other systems may take some off the board for a while

    // The state of the board when gravity was last applied. While none of it changes, no tile starts or ends a move.
    std::uint32_t seenRevision;
    bool wasForcedToStabilize = false;
    bool hasArrivals = false;
    bool looksEverywhere = false;
};
