/*
 * Builds the views of a level's board and keeps them in step with the rules. Setup() makes a view
 * for each square and each stack of pieces, then sets up the borders, and only then starts to
 * listen, so later additions come in through events. Stack views are taken from a pool and stand
 * in tileStackPresenters while they are on the board: UpdatePositions() walks that list, and
 * Release() takes a view off it and hands it back. Squares, stacks and cells carry their views as
 * components, which is how the event handlers find the view they have to extend.
 */
#include "board/view/BoardPresenterNew.h"

#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"
#include "board/model/kinds/Explosives.h"
#include "board/view/BoardBursts.h"
#include "board/view/BorderPresentationHandler.h"
#include "board/view/CellPresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<BoardPresenterNew, Base> named("Zoror3.Presentation.Gameplay.BoardPresenterNew");

namespace {

// Pieces with clips of their own may lack "appear".
void LetAppear(PiecePresenter& view) {
    // A view without a rig or without this clip is left exactly as it is; it is not sent back to
    // idling either.
    if (!view.GetRig() || !view.GetRig()->HasClip("appear")) return;
    view.Play("appear");
    view.GoOnIdling();
}

}  // namespace

BoardPresenterNew& BoardPresenterNew::Setup(IGameplayController& newGameplayController) {
    gameplayController = newGameplayController;
    const GameBoard& board = gameplayController->GetGameBoard();
    const IntVector2 size = board.GetCellStackBoard().GetSize();
    // The leading :: is needed because the member function BoardDimensions() hides the type of the
    // same name inside this class. The value must be set before the loop below, which places the
    // views by it.
    boardDimensions = ::BoardDimensions(size);
    cellPresentersGrid.emplace(size.x, size.y);
    tileStackPresenterPool.emplace(*tileStackPresenterMolde, *poolingContainer);
    // One stack view per square is asked for in advance, for example 81 on a board of 9 by 9.
    tileStackPresenterPool->Reserve(size.x * size.y);
    tilePresenterFactory->Setup();
    for (CellStack& cellStack : board.leftToRightTopDownCellStackArray) {
        CreateCellStackPresenterFor(cellStack);
        if (cellStack.HasTileStack()) CreateTileStackPresenterFor(*cellStack.CurrentTileStack());
    }
    for (const auto& border : GetNode().FindAll<BorderPresentationHandler>()) border->Setup(newGameplayController);
    tileStackGenerated.emplace(*this, &BoardPresenterNew::OnTileStackGenerated);
    tileGenerated.emplace(*this, &BoardPresenterNew::OnTileGenerated);
    cellGenerated.emplace(*this, &BoardPresenterNew::OnCellGenerated);
    cellReordered.emplace(*this, &BoardPresenterNew::OnCellReordered);
    return *this;
}

void BoardPresenterNew::CreateCellStackPresenterFor(CellStack& cellStack) {
    Node& node = cellStackPresenterMolde->GetNode().Copy(*cellStackContainer);
    // The position must be set before Setup(), which puts the views of the floor and the
    // attachments at the position of this node.
    node.SetPosition(boardDimensions.LogicalPosToPresentaionalPos(cellStack.Position()));
    CellStackPresenter& view = *node.Get<CellStackPresenter>();
    cellPresentersGrid->Set(cellStack.Position(), view);
    view.Setup(cellStack, *this);
}

void BoardPresenterNew::CreateTileStackPresenterFor(TileStack& tileStack) {
    TileStackPresenter& view = tileStackPresenterPool->Acquire();
    view.GetNode().SetParent(*tileStackContainer);
    tileStackPresenters.push_back(&view);
    // The view is given Release() as its way back to the pool, so it must not be destroyed like an
    // ordinary node.
    view.Setup(tileStack, *tilePresenterFactory, {*this, &BoardPresenterNew::Release});
    view.UpdatePosition(boardDimensions);
}

void BoardPresenterNew::Release(TileStackPresenter& view) {
    std::erase(tileStackPresenters, &view);
    // Motion is brought to its end before the view returns to the pool. Otherwise it could go on
    // moving the node after the view was acquired for another stack.
    StopMotion(view.GetNode(), Ending::Completing);
    tileStackPresenterPool->Release(view);
}

// The stack must already have its view, because the component is used without a check.
// PresenterOf(tile) is asked only after the tile's own view has been set up.
void BoardPresenterNew::CreateTilePresenterFor(Tile& tile, TileStack& tileStack) {
    tileStack.GetComponent<TileStackPresenter>()->SetupTilePresentationFor(tile, *tilePresenterFactory);
    LetAppear(*PresenterOf(tile));
    if (As<ExplosiveTile>(tile))
        ServiceLocator::Find<BoardBursts>().Play("sparkle", PresenterOf(tile)->GetNode().WorldPosition());
}

// Expects the new cell to be in the stack already, as its topmost layer: in a stack that now holds
// three cells it gets level 2.
void BoardPresenterNew::CreateCellPresenterFor(Cell& cell, CellStack& cellStack) {
    cellStack.GetComponent<CellStackPresenter>()->SetupCellPresentationFor(
        cell, static_cast<int>(cellStack.Stack().size()) - 1);
    LetAppear(*cell.GetComponent<CellPresenter>());
}

Node& BoardPresenterNew::ContainerForCellLevel(int level) const {
    // Levels beyond the last container share that one: with three containers, level 5 gives index
    // 2. If the list is empty, at() throws.
    return *cellCotainers.at(std::min<std::size_t>(level, cellCotainers.size() - 1));
}

Node& BoardPresenterNew::ContainerForCellAttachment(const CellAttachment& attachment) const {
    const bool liesOverTiles = As<const Wall>(attachment) || As<const Rope>(attachment);
    return liesOverTiles ? *postTileAttachmentContainer : *preTileAttachmentContainer;
}

void BoardPresenterNew::OnCellReordered(const CellReorderedEvent& reordered) {
    reordered.cellStack.GetComponent<CellStackPresenter>()->UpdateCellOrderings();
}

void BoardPresenterNew::UpdatePositions() {
    for (TileStackPresenter* view : tileStackPresenters) view->UpdatePosition(boardDimensions);
}

void BoardPresenterNew::Describe(Fields& field) {
    Base::Describe(field);
    field("tileStackPresenterMolde", tileStackPresenterMolde);
    field("cellStackPresenterMolde", cellStackPresenterMolde);
    field("cellCotainers", cellCotainers);
    field("preTileAttachmentContainer", preTileAttachmentContainer);
    field("postTileAttachmentContainer", postTileAttachmentContainer);
    field("cellStackContainer", cellStackContainer);
    field("tileStackContainer", tileStackContainer);
    field("poolingContainer", poolingContainer);
    field("tilePresenterFactory", tilePresenterFactory);
}
