/*
 * Connects pieces that lie on different squares, once the squares themselves are built. The steps
 * walk over the board or over records of the configuration, turn indexes and positions into
 * squares with Find, and pick the first fitting piece there with FindCell or FindTile. A reference
 * that leads nowhere gives a null link or is skipped. To allow another run, the steps overwrite
 * old links or clear them first, while SetupSlaveTiles passes over pieces that already have
 * slaves.
 */
#include "board/model/building/BoardLinks.h"

#include "board/model/CompositeTile.h"
#include "board/model/config/AttachmentItems.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/Portals.h"
#include "board/model/kinds/StitchBox.h"

namespace {

// Returns the first layer of type T in the order of the stack. A null square gives null, so the
// result of Find can be passed in unchecked.
template <class T>
Ptr<T> FindCell(Ptr<CellStack> cellStack) {
    if (cellStack)
        for (Cell& cell : cellStack->Stack())
            if (const Ptr<T> found = As<T>(cell)) return found;
    return nullptr;
}

// Like FindCell, but for tiles. A square without a tile stack gives null as well.
template <class T>
Ptr<T> FindTile(Ptr<CellStack> cellStack) {
    if (cellStack && cellStack->HasTileStack())
        for (Tile& tile : cellStack->CurrentTileStack()->Stack())
            if (const Ptr<T> found = As<T>(tile)) return found;
    return nullptr;
}

// Goes column by column. This decides which weight lies on top if two balloons are tied to the same square.
template <class Action>
void ForEachColumn(const CellStackBoard& board, Action action) {
    for (int x = 0; x < board.Width(); ++x)
        for (int y = 0; y < board.Height(); ++y) action(*board(x, y));
}

// Asks for the next attachment after each removal instead of iterating, so the list may change
// underneath.
template <class T>
void RemoveAttachments(CellStack& cellStack) {
    while (const Ptr<T> attachment = cellStack.GetAttachment<T>()) cellStack.RemoveAttachment(*attachment);
}

}  // namespace

// Keeps references to the board, the configuration and the problem list, so they have to outlive
// this object.
BoardLinks::BoardLinks(CellStackBoard& board, const BoardConfig& boardConfig, BoardProblems& problems)
    : board(board),
      boardConfig(boardConfig),
      problems(problems),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      cellAttachmentFactory(ServiceLocator::Find<CellAttachmentFactory>()) {}

// Slave tiles come before the balloons, so a weight tied to a covered square is pushed on top of
// the slave tile that this run puts there.
void BoardLinks::ProcessAll() {
    SetupSlaveTiles();
    ProcessRiverCells();
    ProcessCatPathCells();
    ProcessHosePathTiles();
    ProcessStitchBoxConnections();
    ProcessPortals();
    ProcessBalloons();
    ProcessBlanketConnections();
}

void BoardLinks::SetupSlaveTiles() {
    for (const auto& [x, y, cellStack] : board.LeftToRightTopDown()) {
        // Inserting at the front turns the order from the top down into one from the bottom up.
        // With piece A above piece B the list is {B, A}, so B gets its slaves first, and A is
        // reported where both cover the same square. Pieces that already have slaves are left out,
        // or a second run would double them.
        std::vector<CompositeTile*> withoutSlaves;
        if (cellStack->HasTileStack())
            for (Tile& tile : cellStack->CurrentTileStack()->Stack())
                if (const Ptr<CompositeTile> composite = As<CompositeTile>(tile);
                    composite && composite->Slaves().empty())
                    withoutSlaves.insert(withoutSlaves.begin(), composite.Get());
        for (CompositeTile* tile : withoutSlaves) CreateSlavesFor(*tile, *cellStack);
    }
}

// The main square is the upper left corner. A piece of 2 by 2 at (3, 4) gets slaves at (3, 5), (4,
// 4) and (4, 5). Squares off the board or covered by another piece are reported and skipped, and
// the piece keeps its other slaves.
void BoardLinks::CreateSlavesFor(CompositeTile& tile, CellStack& main) {
    const int cellIndex = boardConfig.IndexOf(main.Position());
    for (int x = 0; x < tile.GetSize().Witdth(); ++x)
        for (int y = 0; y < tile.GetSize().Height(); ++y) {
            // The piece itself lies here.
            if (x == 0 && y == 0) continue;
            const Ptr<CellStack> covered = Find(main.Position() + IntVector2{x, y}, cellIndex, "A square of the piece");
            if (!covered) continue;
            if (FindTile<SlaveTile>(covered) || FindTile<CompositeTile>(covered))
                problems.Add(cellIndex, "The piece in cell {} covers another in cell {}", cellIndex,
                             boardConfig.IndexOf(covered->Position()));
            else
                TileStackOn(*covered).Push(tileFactory.CreateSlaveTile(tile));
        }
}

// The link is set even when nothing is found: a negative riverExitIndex, or an exit without a
// river cell, gives null and replaces a link from an earlier run.
void BoardLinks::ProcessRiverCells() {
    for (const auto& [x, y, cellStack] : board.LeftToRightTopDown()) {
        const int cellIndex = boardConfig.IndexOf({x, y});
        for (Cell& cell : cellStack->Stack())
            if (const Ptr<RiverCell> river = As<RiverCell>(cell))
                river->SetNextRiverCell(FindCell<RiverCell>(
                    Find(boardConfig.cells[cellIndex].riverExitIndex, cellIndex, "riverExitIndex")));
    }
}

// The record's own cellIndex is also passed as the cell to blame. If it lies beyond the board,
// Find reports the problem for the level as a whole, and the record is skipped.
void BoardLinks::ProcessCatPathCells() {
    for (const CatPathCellBoardSpecificConfig& path : boardConfig.catPathBoardSpecificConfigs)
        if (const Ptr<CatPathCell> cell =
                FindCell<CatPathCell>(Find(path.cellIndex, path.cellIndex, "cellIndex of the cat's path")))
            cell->SetNextCell(
                FindCell<CatPathCell>(Find(path.nextCellIndex, path.cellIndex, "nextCellIndex of the cat's path")));
}

// Works like the cat's path, but on tiles: a record whose cell holds no hose is skipped, and a
// next cell without one sets a null link.
void BoardLinks::ProcessHosePathTiles() {
    for (const HosePathBoardSpecificConfig& path : boardConfig.hosePathBoardSpecificConfigs)
        if (const Ptr<Hose> hose = FindTile<Hose>(Find(path.cellIndex, path.cellIndex, "cellIndex of the hose")))
            hose->SetNextTile(FindTile<Hose>(Find(path.nextCellIndex, path.cellIndex, "nextCellIndex of the hose")));
}

void BoardLinks::ProcessStitchBoxConnections() { Connect<StitchBox>(boardConfig.stitchBoxBoardSpecificConfigs); }

void BoardLinks::ProcessBlanketConnections() { Connect<Blanket>(boardConfig.blanketBoardSpecificConfigs); }

// Rebuilds the connections of each square's first T from the record for its cell. The loop adds to
// the list of that tile alone, so the other tile gets its connection back from its own record.
template <class T, class Record>
void BoardLinks::Connect(const std::vector<Record>& records) {
    ForEachColumn(board, [&](CellStack& cellStack) {
        const Ptr<T> tile = FindTile<T>(cellStack);
        if (!tile) return;
        // Without this, a second run would add to the old connections, which may point to tiles of
        // replaced squares.
        tile->connectedTiles.Clear();
        const int cellIndex = boardConfig.IndexOf(cellStack.Position());
        for (IntVector2 position : BoardSpecificConfigFor(records, cellIndex).ConnectedTilesPositions) {
            const Ptr<T> other = FindTile<T>(Find(position, cellIndex, "A tile connected to the one"));
            if (!other) continue;
            // For a tile at (2, 3), the position (3, 3) becomes a connection to the right, while
            // (4, 3) or (2, 3) itself is reported.
            if (position != cellStack.Position() && AreAdjacent(cellStack.Position(), position))
                tile->connectedTiles.Add(*other, RelativeDirectionOf(cellStack.Position(), position));
            else
                problems.Add(cellIndex, "The tile in cell {} is connected to cell {}, which is not next to it",
                             cellIndex, boardConfig.IndexOf(position));
        }
    });
}

// Removal needs a pass of its own. If an entrance in cell 2 leads to cell 5, a single pass would
// attach the exit to cell 5 and take it off again on arriving there.
void BoardLinks::ProcessPortals() {
    for (const auto& [x, y, cellStack] : board.LeftToRightTopDown()) {
        RemoveAttachments<PortalEntrance>(*cellStack);
        RemoveAttachments<PortalExit>(*cellStack);
    }
    for (const auto& [x, y, entrance] : board.LeftToRightTopDown()) {
        const int cellIndex = boardConfig.IndexOf({x, y});
        const CellConfig& cell = boardConfig.cells[cellIndex];
        for (const ItemReference& item : cell.cItemsArr) {
            if (!As<PortalEnterItemConfig>(item.Get())) continue;
            const Ptr<CellStack> exit = Find(cell.portalExitIndex, cellIndex, "portalExitIndex");
            // The entrance is attached even without an exit, and is then created with null.
            entrance->Attach(cellAttachmentFactory.CreatePortalEntrance(exit));
            if (exit) exit->Attach(cellAttachmentFactory.CreatePortalExit(*entrance));
        }
    }
}

void BoardLinks::ProcessBalloons() {
    // Old weights have to go from the whole board before new ones are pushed, because a balloon's
    // weights lie on other squares than its own.
    for (const auto& [x, y, cellStack] : board.LeftToRightTopDown()) RemoveTiedTiles(*cellStack);
    ForEachColumn(board, [&](CellStack& cellStack) {
        const Ptr<BalloonMainTile> balloon = FindTile<BalloonMainTile>(cellStack);
        if (!balloon) return;
        const int cellIndex = boardConfig.IndexOf(cellStack.Position());
        const auto record = BoardSpecificConfigFor(boardConfig.balloonBoardSpecificConfigs, cellIndex);
        // The set drops repeated positions, so a square listed twice in a record gets one weight.
        for (IntVector2 position :
             OrderedSet<IntVector2>(record.tiedTilesPositions.begin(), record.tiedTilesPositions.end())) {
            const Ptr<CellStack> tied = Find(position, cellIndex, "A weight of the balloon");
            if (!tied) continue;
            // The weight receives its offset from the balloon: for a balloon at (2, 5) and a
            // weight at (4, 6) that is (2, 1).
            Tile& weight = tileFactory.CreateBalloonTiedTile(position - cellStack.Position());
            TileStackOn(*tied).Push(weight);
            balloon->AddTiedTiles(*As<BalloonTiedTile>(weight));
        }
    });
}

// Clears both ends of the link separately: a balloon on this square forgets its weights, and
// weights lying here are removed, whichever balloon they belong to.
void BoardLinks::RemoveTiedTiles(CellStack& cellStack) {
    if (const Ptr<BalloonMainTile> balloon = FindTile<BalloonMainTile>(cellStack))
        while (!balloon->GetTiedTiles().empty()) balloon->RemoveTiedTile(balloon->GetTiedTiles().back());
    // Several balloons may be tied to the same square, so one removal is not enough.
    while (const Ptr<BalloonTiedTile> weight = FindTile<BalloonTiedTile>(cellStack)) {
        TileStack& tileStack = *cellStack.CurrentTileStack();
        tileStack.RemoveTile(*weight);
        // A weight may have been the only tile, and TileStackOn would otherwise reuse the empty
        // stack.
        if (tileStack.IsDepleted()) cellStack.DetachTileStack();
    }
}

// Returns the square's tile stack and creates an empty one if there is none. Callers push a tile
// right away, so the square is not left with a stack without tiles.
TileStack& BoardLinks::TileStackOn(CellStack& cellStack) {
    if (!cellStack.HasTileStack()) {
        TileStack& tileStack = tileFactory.CreateTileStack();
        cellStack.SetCurrnetTileStack(tileStack);
        // A new stack has to be placed on its square, or it would be drawn at (0, 0).
        tileStack.SetPosition(cellStack.Position());
    }
    return *cellStack.CurrentTileStack();
}

Ptr<CellStack> BoardLinks::Find(int cellIndex, int from, std::string_view what) {
    // A negative index means that there is no link, so it is not reported.
    if (cellIndex < 0) return nullptr;
    if (!boardConfig.IsOnBoard(cellIndex)) {
        // The cell to blame can be off the board itself if it comes from a record; the problem
        // then gets -1, the level as a whole.
        problems.Add(boardConfig.IsOnBoard(from) ? from : -1, "{} in cell {} is {}, outside the board", what, from,
                     cellIndex);
        return nullptr;
    }
    return board[boardConfig.PositionOf(cellIndex)];
}

// A report does not end the call: the board is asked for positions outside it too, and callers
// test the result for null.
Ptr<CellStack> BoardLinks::Find(IntVector2 position, int from, std::string_view what) {
    if (!board.IsInRange(position))
        problems.Add(from, "{} in cell {} is at ({}, {}), outside the board", what, from, position.x, position.y);
    return board[position];
}
