/*
 * Keeps one entry for each kind of special tile, with the counted tiles on the board, the amount
 * left for the level and an optional countdown. Setup must come first, as it builds the entries
 * from the configuration and the starting board. After that, creations and removals change the
 * counts, and the queries compare them with the limits.
 */
#include "board/engine/SpecialTileTacker.h"

#include <algorithm>
#include <utility>

#include "board/engine/Records.h"
#include "board/model/GameBoard.h"
#include "board/model/Tile.h"
#include "kit/Random.h"
#include "kit/Type.h"

void SpecialTileTacker::Setup(std::span<const SpecialTileGenerationInfo> generationInfos, const GameBoard& gameBoard) {
    trackedTypes.clear();
    for (const SpecialTileGenerationInfo& info : generationInfos)
        if (const Ptr<TrackedType> tracked = Find(*info.tileType))
            tracked->info = info;
        else
            trackedTypes.push_back({info, 0, std::nullopt, {}});

    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (cellStack.HasTileStack())
            for (const Tile& tile : cellStack.CurrentTileStack()->Stack())
                if (const Ptr<TrackedType> tracked = FindTypeOf(tile)) tracked->tiles.push_back(&tile);
    // Tiles present at the start use up the level limit: a limit of 5 with 2 on the board leaves
    // 3.
    for (TrackedType& tracked : trackedTypes)
        tracked.remainingAmount = tracked.info.inLevelLimit - static_cast<int>(tracked.tiles.size());
}

void SpecialTileTacker::UpdateRemovals(const DestroyedObjectsData& destroyedObjectsData) {
    for (Ptr<Tile> tile : destroyedObjectsData.tiles) CountRemoved(*tile);
}

void SpecialTileTacker::CountRemoved(const Tile& tile) {
    // Tiles that were never counted are not in the list, so losing them changes nothing. The
    // remaining amount does not grow back when a tile goes.
    if (const Ptr<TrackedType> tracked = FindTypeOf(tile)) std::erase(tracked->tiles, &tile);
}

void SpecialTileTacker::TryIncrementTileAmount(const Tile& tile) {
    const Ptr<TrackedType> tracked = FindTypeOf(tile);
    if (!tracked) return;
    tracked->tiles.push_back(&tile);
    --tracked->remainingAmount;
    // Ends the countdown, so the next tile needs a fresh one.
    tracked->remainingTurns.reset();
}

void SpecialTileTacker::CountInPlaceOf(const Tile& gone, const Tile& successor) {
    // The successor takes over the place of the old tile whatever its own type is, and neither
    // limit is touched.
    if (const Ptr<TrackedType> tracked = FindTypeOf(gone)) std::ranges::replace(tracked->tiles, &gone, &successor);
}

bool SpecialTileTacker::DoesTileTypeNeedsGeneration(const Type& type) const {
    const TrackedType& tracked = *Find(type);
    return std::ssize(tracked.tiles) < tracked.info.inBoardLimit && tracked.remainingAmount > 0;
}

bool SpecialTileTacker::CanTileTypeBeGenrated(const Type& type) const {
    const TrackedType& tracked = *Find(type);
    const bool isAlwaysReady = tracked.info.minGenerationTurn == 0 && tracked.info.maxGenerationTurn == 0;
    // Without a countdown the value 1 stands in, which means not due. A countdown of 2 goes to 1
    // and then 0 in two advances, and at 0 the tile is due.
    return DoesTileTypeNeedsGeneration(type) && (isAlwaysReady || tracked.remainingTurns.value_or(1) < 1);
}

void SpecialTileTacker::TryStartGenerationTurnFor(const Type& type) {
    TrackedType& tracked = *Find(type);
    if (!tracked.remainingTurns)
        tracked.remainingTurns = random.Range(tracked.info.minGenerationTurn, tracked.info.maxGenerationTurn + 1);
}

void SpecialTileTacker::AdvanceTurnsFor(const Type& type) {
    if (std::optional<int>& turns = Find(type)->remainingTurns) --*turns;
}

Ptr<const SpecialTileTacker::TrackedType> SpecialTileTacker::Find(const Type& type) const {
    // Compares the type itself, unlike FindTypeOf, which asks whether the tile belongs to the
    // tracked class and takes the first entry that fits.
    for (const TrackedType& tracked : trackedTypes)
        if (tracked.info.tileType == &type) return tracked;
    return nullptr;
}

Ptr<SpecialTileTacker::TrackedType> SpecialTileTacker::Find(const Type& type) {
    return const_cast<TrackedType*>(std::as_const(*this).Find(type).Get());
}

Ptr<SpecialTileTacker::TrackedType> SpecialTileTacker::FindTypeOf(const Tile& tile) {
    for (TrackedType& tracked : trackedTypes)
        if (tracked.info.tileType->IsClassOf(tile)) return tracked;
    return nullptr;
}
