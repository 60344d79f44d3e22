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
    const Ptr<CellStack> cellStack = board.GetCellStackBoard()[position];
    return cellStack && QueryUtilities::HasTile<Piece>(*cellStack);
}

}  // namespace

// The records of eight balls and tile source creators always stay. Those of the cat's path are made anew with each
// edit.
void LevelRecords::Synchronise(const GameBoard& board, std::span<const IntVector2> positions) const {
    SynchroniseOf<VacuumCleanerBoardSpecificConfig, VacuumCleaner>(board, positions);
    SynchroniseOf<TableClothBoardSpecificConfig, TableClothMainTile>(board, positions);
    SynchroniseOf<HosePathBoardSpecificConfig, Hose>(board, positions);
    SynchroniseOf<StitchBoxBoardSpecificConfig, StitchBox>(board, positions);
    SynchroniseOf<GrassSackBoardSpecificConfig, GrassSackMainTile>(board, positions);
    SynchroniseOf<BalloonBoardSpecificConfig, BalloonMainTile>(board, positions);
    SynchroniseOf<LemonadeTrayBoardSpecificConfig, LemonadeTray>(board, positions);
    SynchroniseOf<BlanketBoardSpecificConfig, Blanket>(board, positions);
    SynchroniseOf<VaseBoardSpecificConfig, Vase>(board, positions);
    Disconnect<StitchBoxBoardSpecificConfig, StitchBox>(board, positions);
    Disconnect<BlanketBoardSpecificConfig, Blanket>(board, positions);
}

template <class Record, class Piece>
void LevelRecords::SynchroniseOf(const GameBoard& board, std::span<const IntVector2> positions) const {
    std::erase_if(All<Record>(), [&](const Record& record) {
        return !boardConfig.IsOnBoard(record.cellIndex) ||
               !StandsOn<Piece>(board, boardConfig.PositionOf(record.cellIndex));
    });
    for (const IntVector2 position : positions)
        if (StandsOn<Piece>(board, position)) GetOrCreate<Record>(boardConfig.IndexOf(position));
}

// Pieces stay connected to a neighbour until it is gone, whatever else changes in its square.
template <class Record, class Piece>
void LevelRecords::Disconnect(const GameBoard& board, std::span<const IntVector2> positions) const {
    for (const IntVector2 position : positions)
        if (!StandsOn<Piece>(board, position))
            for (Record& record : All<Record>()) record.TryRemoveConnectedTilePosition(position);
}
