#pragma once

#include "board/engine/Records.h"
#include "board/model/CompositeTile.h"
#include "board/model/TileStack.h"
#include "kit/As.h"

// What mechanics do with the tiles that were hit: find theirs, and take them off the board.

// The tile itself, or the one for which it stands on this square.
inline Tile& WholeOf(Tile& tile) {
    const Ptr<SlaveTile> slave = As<SlaveTile>(tile);
    return slave ? slave->Master() : tile;
}

// Calls action(T&) once for each T on which a hit began in this frame, wherever and however often it was hit:
//
//     ForEachHitTile<Vase>(appliedHitsData, [&](Vase& vase) { … });
template <class T, class Action>
void ForEachHitTile(const AppliedHitsData& appliedHitsData, Action action) {
    const RecordList<Ptr<Tile>>& hitTiles = appliedHitsData.tilesStartedBeingHit;
    const auto isHitBefore = [&](const Tile& whole, std::size_t end) {
        for (std::size_t i = 0; i < end; ++i)
            if (&WholeOf(*hitTiles[i]) == &whole) return true;
        return false;
    };
    for (std::size_t i = 0; i < hitTiles.size(); ++i) {
        Tile& whole = WholeOf(*hitTiles[i]);
        if (const Ptr<T> found = As<T>(whole); found && !isHitBefore(whole, i)) action(*found);
    }
}

// The tile's own square first, then those of its slaves.
template <class Action>
void ForEachSquareOf(CompositeTile& tile, Action action) {
    action(*tile.Parent()->Parent());
    for (SlaveTile& slave : tile.Slaves()) action(*slave.Parent()->Parent());
}

// Takes exactly this tile out of its stack, with all of its squares, and hands it to the destruction system. One that
// is out already is left alone.
void MarkToDestroy(Tile& tile, DestructionData& destructionData);

// For a tile that its mechanic ends, whatever its level and whoever holds its square.
void WearOut(Tile& tile, DestructionData& destructionData);
