/*
 * Builds the squares of a board from its configuration and then lets BoardLinks connect them.
 * BuildSquare fills a new cell stack with the floor and the buried things, then adds the tiles,
 * and puts it on the board. Slave cells of a statue are created together with its main cell and
 * wait in storedSlaveCells until their own squares are built, so squares have to be built in
 * ascending order. Rebuild follows the same path for some squares, after adding those that share a
 * piece with them.
 */
#include "board/model/building/GameBoardCreator.h"

#include <algorithm>

#include "board/model/CompositeCell.h"
#include "board/model/CompositeTile.h"
#include "board/model/LevelMemory.h"
#include "board/model/building/BoardLinks.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/factories/TileFactory.h"
#include "kit/Ordered.h"

namespace {

// Returns the first record for the cell, or null. The result points into the vector, so it is
// valid only while the vector stays unchanged.
template <class Record>
Ptr<const Record> RecordAt(const std::vector<Record>& records, int cellIndex) {
    const auto found = std::ranges::find(records, cellIndex, &Record::index);
    return found == records.end() ? nullptr : &*found;
}

// Goes row by row from the upper left corner. A size of zero or less in either direction calls
// nothing.
template <class Action>
void ForEachSquare(IntVector2 corner, IntVector2 size, Action action) {
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x) action(corner + IntVector2{x, y});
}

// A null item is not a ground, so the lists can be searched before their null items are reported.
bool IsGround(const ItemReference& item) { return item.Get() && item.Get()->GetItemType() == ItemType::PrimaryItem; }

bool HasFloor(const CellConfig& cell) { return std::ranges::any_of(cell.cItemsArr, IsGround); }

}  // namespace

GameBoardCreator::GameBoardCreator(const BoardConfig& boardConfig)
    : boardConfig(boardConfig),
      cellFactory(ServiceLocator::Find<CellFactory>()),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      cellAttachmentFactory(ServiceLocator::Find<CellAttachmentFactory>()) {}

GameBoard& GameBoardCreator::Create() {
    LevelMemory& memory = LevelMemory::Newest();
    CellStackBoard& board = memory.New<CellStackBoard>(boardConfig.Width(), boardConfig.Height());
    for (int cellIndex = 0; cellIndex < board.Width() * board.Height(); ++cellIndex) BuildSquare(board, cellIndex);
    // Links look up other squares, so every square has to be on the board by now.
    BoardLinks(board, boardConfig, problems).ProcessAll();
    return memory.New<GameBoard>(board);
}

void GameBoardCreator::Rebuild(GameBoard& gameBoard, std::span<const IntVector2> positions) {
    CellStackBoard& board = gameBoard.GetCellStackBoard();
    // In the order of a whole build, in which the main square of a piece comes before the others.
    for (int cellIndex : WithSharedPieces(board, positions)) BuildSquare(board, cellIndex);
    BoardLinks(board, boardConfig, problems).ProcessAll();
    // BuildSquare has put new cell stacks on the board, so the arrays are filled again once these
    // are linked.
    gameBoard.RefillArrays();
}

// Returns the cells to build again, sorted and without duplicates: the given positions on the
// board and the full area of each piece or statue that touches them, directly or through another
// such piece.
std::vector<int> GameBoardCreator::WithSharedPieces(const CellStackBoard& board,
                                                    std::span<const IntVector2> positions) const {
    OrderedSet<int> squares;
    const auto add = [&](IntVector2 corner, IntVector2 size) {
        ForEachSquare(corner, size, [&](IntVector2 square) {
            if (boardConfig.IsOnBoard(square)) squares.insert(boardConfig.IndexOf(square));
        });
    };
    for (IntVector2 position : positions) add(position, {1, 1});

    // Squares added on the way are examined as well. If (3, 3) is a slave of a 2 by 2 piece at (2,
    // 2), its four squares join the set, and a second piece that reaches into (2, 3) adds its own
    // squares in turn. The loop ends because the set holds each square of the board at most once.
    for (std::size_t i = 0; i < squares.size(); ++i) {  // the set grows in this loop
        const CellStack& square = *board[boardConfig.PositionOf(squares[i])];
        for (Cell& cell : square.Stack()) {
            const Ptr<SlaveCell> slave = As<SlaveCell>(cell);
            // A slave leads to its master; any other cell counts only if it is a composite itself.
            const Ptr<CompositeCell> master = slave ? Ptr<CompositeCell>(slave->Master()) : As<CompositeCell>(cell);
            if (master) add(master->Parent()->Position(), master->GetSize().internalSize);
        }
        if (square.HasTileStack())
            for (Tile& tile : square.CurrentTileStack()->Stack()) {
                const Ptr<SlaveTile> slave = As<SlaveTile>(tile);
                const Ptr<CompositeTile> master = slave ? Ptr<CompositeTile>(slave->Master()) : As<CompositeTile>(tile);
                // Two steps up: from the tile to its tile stack, and from there to the square.
                if (master) add(master->Parent()->Parent()->Position(), master->GetSize().internalSize);
            }
        // Statues are also looked up in the configuration, because Bury creates them from there
        // again even if their cells are gone from the floor.
        for (const auto* statues : {&boardConfig.statues, &boardConfig.statuesWithRocket})
            for (const StatueConfig& statue : *statues) {
                const IntVector2 offset = square.Position() - boardConfig.PositionOf(statue.index);
                const IntVector2 size = statue.Footprint();
                // For a statue at (2, 2) with a footprint of 1 by 2, the square (2, 3) has the
                // offset (0, 1) and is covered; (3, 2) has (1, 0) and is not.
                if (offset.x >= 0 && offset.y >= 0 && offset.x < size.x && offset.y < size.y)
                    add(boardConfig.PositionOf(statue.index), size);
            }
    }
    std::vector<int> sorted(squares.begin(), squares.end());
    std::ranges::sort(sorted);
    return sorted;
}

// The new cell stack replaces whatever stood at the position, and only after its floor and tiles
// are complete.
void GameBoardCreator::BuildSquare(CellStackBoard& board, int cellIndex) {
    const BuildingSite site = {boardConfig, cellIndex, cellFactory, tileFactory, cellAttachmentFactory, problems};
    const IntVector2 position = boardConfig.PositionOf(cellIndex);
    CellStack& cellStack = cellFactory.CreateCellStack(position.x, position.y);
    SetupCellStack(cellStack, site);
    SetupInitialTileStack(cellStack, site);
    board.Set(position, cellStack);
}

void GameBoardCreator::SetupCellStack(CellStack& cellStack, const BuildingSite& site) {
    const std::vector<ItemReference>& items = boardConfig.cells[site.cellIndex].cItemsArr;
    // Counts the grounds in advance to recognise the last one. For two grounds and a plant the
    // count goes from 2 to 0 at the second ground, Bury runs, and the plant is added above.
    // Without a ground, nothing is buried.
    auto grounds = std::ranges::count_if(items, IsGround);
    for (const ItemReference& item : items) {
        if (!item.Get()) {
            problems.Add(site.cellIndex, "Null item in {}", site.cellIndex);
            continue;
        }
        item.Get()->AddToFloor(cellStack, site);
        if (IsGround(item) && --grounds == 0) Bury(cellStack, site);
    }
}

// Buried things are put right above the ground, below everything that grows on it. If a square has two grounds, the
// upper one counts.
void GameBoardCreator::Bury(CellStack& cellStack, const BuildingSite& site) {
    const auto directionOf = [](const StatueConfig& statue) {
        return statue.horizontal ? Direction::Right : Direction::Down;
    };
    if (const Ptr<const StatueConfig> statue = RecordAt(boardConfig.statues, site.cellIndex);
        statue && CanBury(*statue))
        BuryStatue(cellStack, *statue, cellFactory.CreateMainArtifactCell(directionOf(*statue), statue->size), site);
    if (const Ptr<const StatueConfig> statue = RecordAt(boardConfig.statuesWithRocket, site.cellIndex);
        statue && CanBury(*statue))
        BuryStatue(cellStack, *statue, cellFactory.CreateMainArtifactWithRocketCell(directionOf(*statue), statue->size),
                   site);
    if (RecordAt(boardConfig.mushrooms, site.cellIndex))
        cellStack.Push(cellFactory.CreateMainMushroomCell(Direction::Right, 1));
    // The slave cell was stored when its main square was built. It is used once and then
    // forgotten, so that a later Rebuild does not find it again.
    if (const auto slave = storedSlaveCells.find(site.cellIndex); slave != storedSlaveCells.end()) {
        cellStack.Push(*slave->second);
        storedSlaveCells.erase(slave);
    }
}

// The caller has to ask CanBury first: it ensures that the footprint stays on the board and that
// no waiting slave cell is overwritten.
void GameBoardCreator::BuryStatue(CellStack& cellStack, const StatueConfig& statue, Cell& main,
                                  const BuildingSite& site) {
    cellStack.Push(main);
    ForEachSquare(cellStack.Position(), statue.Footprint(), [&](IntVector2 square) {
        if (square == cellStack.Position()) return;
        storedSlaveCells[boardConfig.IndexOf(square)] = &cellFactory.CreateSlaveCell(*As<CompositeCell>(main));
    });
}

// An artifact that is not whole could never be found.
bool GameBoardCreator::CanBury(const StatueConfig& statue) {
    bool fits = statue.size > 0;
    ForEachSquare(boardConfig.PositionOf(statue.index), statue.Footprint(), [&](IntVector2 square) {
        // The order of the tests matters: a square off the board fails first, before its index is
        // used to read the configuration.
        fits = fits && boardConfig.IsOnBoard(square) && !storedSlaveCells.contains(boardConfig.IndexOf(square)) &&
               HasFloor(boardConfig.cells[boardConfig.IndexOf(square)]);
    });
    if (!fits)
        problems.Add(statue.index, "The artifact in cell {} leaves the board, lacks ground or covers another",
                     statue.index);
    return fits;
}

void GameBoardCreator::SetupInitialTileStack(CellStack& cellStack, const BuildingSite& site) {
    const std::vector<ItemReference>& items = boardConfig.cells[site.cellIndex].itemsArr;
    // Without items the square gets no tile stack at all, rather than an empty one.
    if (items.empty()) return;
    TileStack& tileStack = tileFactory.CreateTileStack();
    for (const ItemReference& item : items) {
        if (!item.Get()) {
            problems.Add(site.cellIndex, "Tile {} in {} Not Supported", item.Id(), site.cellIndex);
            continue;
        }
        // This type also goes to the floor, and is still asked for a tile below.
        if (item.Get()->GetItemType() == ItemType::Forbidden_Rainbow) item.Get()->AddToFloor(cellStack, site);
        // An item may give no tile. If none does, the square gets a stack without tiles, which
        // RepairBoard takes away.
        if (const Ptr<Tile> tile = item.Get()->CreateTile(site)) tileStack.Push(*tile);
    }
    cellStack.SetCurrnetTileStack(tileStack);
    tileStack.SetPosition(cellStack.Position());
}
