#pragma once

#include <optional>
#include <span>
#include <vector>

#include "board/model/config/SpecialTileGeneration.h"
#include "kit/Ptr.h"

class GameBoard;
class Random;
class Tile;
class Type;

// Counts the special tiles that sources make, and says when the next one of a kind is due. Tiles that came otherwise,
// such as explosives from matches, do not count.
class SpecialTileTacker {
  public:
    explicit SpecialTileTacker(Random& random) : random(random) {}

    void Setup(std::span<const SpecialTileGenerationInfo> generationInfos, const GameBoard& gameBoard);

    bool IsTracked(const Type& type) const;
    // What follows needs a type that is tracked.
    bool DoesTileTypeNeedsGeneration(const Type& type) const;
    bool CanTileTypeBeGenrated(const Type& type) const;
    // Until one is generated, every occasion brings it nearer.
    void TryStartGenerationTurnFor(const Type& type);
    void AdvanceTurnsFor(const Type& type);

    void CountGenerated(Tile& tile);
    void CountRemoved(const Tile& tile);

  private:
    struct TrackedType {
        SpecialTileGenerationInfo info;
        int remainingAmount = 0;  // that the level may still generate
        std::optional<int> remainingTurns;
        std::vector<const Tile*> tiles;  // on the board
    };
    Ptr<TrackedType> Find(const Tile& tile);
    TrackedType& Find(const Type& type);
    const TrackedType& Find(const Type& type) const;

    Random& random;
    std::vector<TrackedType> trackedTypes;
};
