#pragma once

#include "board/engine/Records.h"
#include "board/model/CompositeTile.h"
#include "board/model/TileStack.h"
#include "kit/As.h"

// Functions with which mechanics find their own tiles among those that were hit, and take them off the board.

// A tile that covers several squares has a slave on each further one. For a slave, this returns the whole tile; any
// other tile is returned as it is.
inline Tile& WholeOf(Tile& tile) {
    const Ptr<SlaveTile> slave = As<SlaveTile>(tile);
    return slave ? slave->Master() : tile;
}

// Calls action(T&) once for each T that was hit in this frame, however many of its squares were hit and however often:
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

// Visits the tile's own square first, and then those of its slaves.
template <class Action>
void ForEachSquareOf(CompositeTile& tile, Action action) {
    action(*tile.Parent()->Parent());
    for (SlaveTile& slave : tile.Slaves()) action(*slave.Parent()->Parent());
}

// Takes exactly this tile out of its stack, on all squares that it covers, and hands it to the destruction system. Does
// nothing if the tile has already been taken out.
void MarkToDestroy(Tile& tile, DestructionData& destructionData);

// Destroys a tile whatever its level, even if a system has locked its square. For mechanics that remove their tiles
// themselves.
void UnlockAndDestroy(Tile& tile, DestructionData& destructionData);
