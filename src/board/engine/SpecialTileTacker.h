#pragma once

#include <optional>
#include <span>
#include <vector>

#include "board/model/config/SpecialTileGeneration.h"
#include "kit/Ptr.h"

struct DestroyedObjectsData;
class GameBoard;
class Random;
class Tile;
class Type;

// Counts the special tiles that tile sources create, and says when the next one of a kind is due. Tiles that were
// created otherwise, such as explosives from matches, do not count.
class SpecialTileTacker {
  public:
    explicit SpecialTileTacker(Random& random) : random(random) {}

    void Setup(std::span<const SpecialTileGenerationInfo> generationInfos, const GameBoard& gameBoard);

    void UpdateRemovals(const DestroyedObjectsData& destroyedObjectsData);
    void CountRemoved(const Tile& tile);
    void TryIncrementTileAmount(const Tile& tile);  // when a source has made it
    void CountInPlaceOf(const Tile& gone, const Tile& successor);

    bool IsTracked(const Type& type) const { return static_cast<bool>(Find(type)); }
    // The functions below need a type that is tracked.
    bool DoesTileTypeNeedsGeneration(const Type& type) const;
    bool CanTileTypeBeGenrated(const Type& type) const;
    // Both are to be called whenever a source could create a tile of this type, but none is due yet. The first starts
    // the countdown to the next tile unless it is already running, and the second counts it down by one.
    void TryStartGenerationTurnFor(const Type& type);
    void AdvanceTurnsFor(const Type& type);

  private:
    struct TrackedType {
        SpecialTileGenerationInfo info;
        int remainingAmount;                // that the level may still generate
        std::optional<int> remainingTurns;  // while a countdown runs
        std::vector<const Tile*> tiles;     // those on the board that count
    };
    Ptr<const TrackedType> Find(const Type& type) const;
    Ptr<TrackedType> Find(const Type& type);
    Ptr<TrackedType> FindTypeOf(const Tile& tile);

    Random& random;
    std::vector<TrackedType> trackedTypes;
};
