#include "editor/view/ItemShelf.h"

#include <algorithm>

#include "board/engine/IGameplayController.h"
#include "board/model/CompositeTile.h"
#include "board/model/LevelMemory.h"
#include "board/model/building/BoardProblems.h"
#include "board/model/config/BoardConfig.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Grounds.h"
#include "board/view/TileStackPresenter.h"
#include "editor/view/EditorBoard.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<ItemShelf, Base> named("Zoror3.LevelEditor.Presentation.ItemShelf");

namespace {

struct StillBoard : IGameplayController {
    explicit StillBoard(GameBoard& board) { gameBoard = board; }
    void Update(float) override {}
};

// Puts an item on a square that has nothing else.
void PutOn(CellStack& cellStack, const BaseItemConfig& item, const BuildingSite& site) {
    switch (item.GetItemType()) {
        case ItemType::PortalEnterItem:
            return cellStack.Attach(site.cellAttachmentFactory.CreatePortalEntrance(nullptr));
        case ItemType::PortalExitItem:
            return cellStack.Attach(site.cellAttachmentFactory.CreatePortalExit(cellStack));
        default:
            break;
    }
    if (IsCellLayer(item.GetItemType())) return item.AddToFloor(cellStack, site);
    TileStack& tileStack = site.tileFactory.CreateTileStack();
    if (const Ptr<Tile> tile = item.CreateTile(site)) tileStack.Push(*tile);
    cellStack.SetCurrnetTileStack(tileStack);
    tileStack.SetPosition(cellStack.Position());
}

}  // namespace

void ItemShelf::Setup(std::span<const ItemReference> items, int columns) {
    auto memory = std::make_shared<LevelMemory>();
    board = Build(items, columns);
    EditorBoard::Place(GetNode(), memory->New<StillBoard>(*board), memory);
    FitLargePieces();
}

GameBoard& ItemShelf::Build(std::span<const ItemReference> items, int columns) {
    LevelMemory& memory = LevelMemory::Newest();
    const int rows = (static_cast<int>(items.size()) + columns - 1) / columns;
    BoardConfig& level = memory.New<BoardConfig>();
    level.boardWidth = columns;
    level.cells.resize(static_cast<std::size_t>(columns) * rows);
    BoardProblems problems;
    CellStackBoard& squares = memory.New<CellStackBoard>(columns, rows);
    for (int i = 0; i < columns * rows; ++i) {
        const BuildingSite site{level,
                                i,
                                ServiceLocator::Find<CellFactory>(),
                                ServiceLocator::Find<TileFactory>(),
                                ServiceLocator::Find<CellAttachmentFactory>(),
                                problems};
        const IntVector2 position = level.PositionOf(i);
        CellStack& cellStack = site.cellFactory.CreateCellStack(position.x, position.y);
        if (i < static_cast<int>(items.size())) PutOn(cellStack, *items[i].Get(), site);
        if (cellStack.Stack().empty()) cellStack.Push(site.cellFactory.CreateEmptyCell(false));
        squares.Set(position, cellStack);
    }
    return memory.New<GameBoard>(squares);
}

// Makes pieces that cover several squares smaller, as each gets only one square here.
void ItemShelf::FitLargePieces() {
    for (const CellStack& cellStack : board->leftToRightTopDownCellStackArray) {
        if (!cellStack.HasTileStack()) continue;
        const Ptr<CompositeTile> large = As<CompositeTile>(cellStack.CurrentTileStack()->Top());
        if (!large) continue;
        const IntVector2 size = large->GetSize().internalSize;
        const float scale = 1 / static_cast<float>(std::max(size.x, size.y));
        TileStackPresenter& view = *cellStack.CurrentTileStack()->GetComponent<TileStackPresenter>();
        view.SetLogicPositionUpdateFlag(false);
        view.GetNode().SetScale(scale);
        view.GetNode().SetPosition(view.GetNode().Position() - Vector3(BoardDimensions::MiddleOf(size) * scale));
    }
}

Vector2 ItemShelf::PlaceOf(std::size_t index) const {
    const CellStackBoard& squares = board->GetCellStackBoard();
    return BoardDimensions(squares.GetSize())
        .LogicalPosToPresentaionalPos(squares.LinearIndexToPosition(static_cast<int>(index)));
}

bool ItemShelf::IsSeen(std::size_t index) const {
    const CellStackBoard& squares = board->GetCellStackBoard();
    const CellStack& cellStack = *squares[squares.LinearIndexToPosition(static_cast<int>(index))];
    return cellStack.HasTileStack() || !cellStack.Attachments().empty() || !As<EmptyCell>(cellStack.Top());
}
