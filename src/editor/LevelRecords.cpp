/*
 * Fits the level's records of single squares to the pieces on a newly built board. For each kind
 * it handles, Synchronise sweeps the whole list for records whose piece is gone, but adds records
 * only on the squares that were edited. Stitch boxes and blankets need a further step, because
 * their records also hold connections to other squares.
 */
#include "editor/LevelRecords.h"

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/GrassSack.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/LemonadeTray.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/TableCloth.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "board/model/kinds/Vase.h"

namespace {

template <class Piece>
bool StandsOn(const GameBoard& board, IntVector2 position) {
    // A position without a cell stack counts as one without the piece.
    const Ptr<CellStack> cellStack = board.GetCellStackBoard()[position];
    return cellStack && QueryUtilities::HasTile<Piece>(*cellStack);
}

}  // namespace

// The records of eight balls and tile source creators always stay. Those of the cat's path are made anew with each
// edit.
void LevelRecords::Synchronise(const GameBoard& board, std::span<const IntVector2> positions) const {
    SynchroniseRecords<VacuumCleanerBoardSpecificConfig, VacuumCleaner>(board, positions);
    SynchroniseRecords<TableClothBoardSpecificConfig, TableClothMainTile>(board, positions);
    SynchroniseRecords<HosePathBoardSpecificConfig, Hose>(board, positions);
    SynchroniseRecords<StitchBoxBoardSpecificConfig, StitchBox>(board, positions);
    SynchroniseRecords<GrassSackBoardSpecificConfig, GrassSackMainTile>(board, positions);
    SynchroniseRecords<BalloonBoardSpecificConfig, BalloonMainTile>(board, positions);
    SynchroniseRecords<LemonadeTrayBoardSpecificConfig, LemonadeTray>(board, positions);
    SynchroniseRecords<BlanketBoardSpecificConfig, Blanket>(board, positions);
    SynchroniseRecords<VaseBoardSpecificConfig, Vase>(board, positions);
    // Runs after the sweep above, so only records of pieces that still stand are visited.
    Disconnect<StitchBoxBoardSpecificConfig, StitchBox>(board, positions);
    Disconnect<BlanketBoardSpecificConfig, Blanket>(board, positions);
}

template <class Record, class Piece>
void LevelRecords::SynchroniseRecords(const GameBoard& board, std::span<const IntVector2> positions) const {
    // The range test comes first, so an index off the board is dropped without being turned into a
    // position.
    std::erase_if(All<Record>(), [&](const Record& record) {
        return !boardConfig.IsOnBoard(record.cellIndex) ||
               !StandsOn<Piece>(board, boardConfig.PositionOf(record.cellIndex));
    });
    // A square that already has a record keeps it with its values, so repeated positions do no
    // harm.
    for (const IntVector2 position : positions)
        if (StandsOn<Piece>(board, position)) GetOrCreate<Record>(boardConfig.IndexOf(position));
}

// Pieces stay connected to a neighbour until it is gone, whatever else changes in its square.
template <class Record, class Piece>
void LevelRecords::Disconnect(const GameBoard& board, std::span<const IntVector2> positions) const {
    // Any remaining record may be connected to the vacated square, so all of them are asked to
    // drop it.
    for (const IntVector2 position : positions)
        if (!StandsOn<Piece>(board, position))
            for (Record& record : All<Record>()) record.TryRemoveConnectedTilePosition(position);
}
