/*
 * Carries lily pads, their buds and tile stacks one step along the river. MoveRiverCells pairs the
 * square of each river cell with that of the next one, and Drift moves the views between them,
 * either straight or out over one edge and in over another. Completion doesn't hang on the tweens:
 * a single delayed call of the same duration reports it and then lets the stack views follow their
 * models again.
 */
#include <cstdlib>

#include "board/mechanics/RiverMovementSystem.h"
#include "board/model/GameBoard.h"
#include "board/model/kinds/LilyPads.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/CellPresenter.h"
#include "board/view/ViewOf.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace {

class RiverMovementPresentationHandlerImp : public Base, public RiverMovementPresentationHandler {
  public:
    void MoveRiverCells(const std::vector<Ptr<RiverCell>>& riverCells, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // In seconds. The drifts and the delayed completion share it, which keeps them in step.
    float movementDuration = 0;
};

const Named<RiverMovementPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.RiverMovementPresentationHandlerImp");

// The side on which the river leaves the board, or comes back.
Vector3 FreeSideOf(const CellStack& square, const GameBoard& board) {
    // The first match wins, so a square that is free both on the right and above counts as free on
    // the right.
    for (const Direction side : {Direction::Left, Direction::Right, Direction::Up, Direction::Down}) {
        const Ptr<CellStack> neighbour = board.DirectionalCellStackOf(square.Position(), side);
        const IntVector2 offset = OffsetOf(side);
        // A side is free if there is no square or if an EmptyCell lies on top of it; a neighbour
        // with no cells at all doesn't count. The y axis of the view runs against that of the
        // board, so an offset of (0, 1) becomes (0, -1).
        if (!neighbour || (!neighbour->Stack().empty() && As<EmptyCell>(neighbour->Top())))
            return {float(offset.x), float(-offset.y)};
    }
    // A square that is closed in on all four sides falls back to positive x.
    return {1, 0};
}

// Where the river leaves the board, the view shrinks away at the edge, and grows again where the river comes back.
void Drift(Node& view, const CellStack& from, const CellStack& to, const GameBoard& board, float duration) {
    const IntVector2 offset = to.Position() - from.Position();
    // From (3, 2) to (3, 3) the sum is 1, a plain step. From (0, 4) to (8, 4) it is 8, so the view
    // goes over the edges instead of crossing the board.
    if (std::abs(offset.x) + std::abs(offset.y) <= 1) {
        MoveTo(view, ViewOf(to).WorldPosition(), duration, Space::World);
        return;
    }
    constexpr float halfSquare = BoardDimensions::CellSize / 2;
    // The way over the edges is worked out in local positions, so the moving view and the view of
    // the target square have to share one frame.
    const Vector3 home = ViewOf(to).Position();
    // Half for leaving and half for coming back, so this way takes as long as a plain step: 0.4
    // seconds become 0.2 and 0.2.
    const float half = duration / 2;
    // The jump to the other edge comes when the view has shrunk to nothing, so it isn't seen. If a
    // cell measured 100 units, the view would shrink towards a point 50 units out from its old
    // square and grow from one 50 units out from its new square.
    Sequence()
        .Then(MoveTo(view, view.Position() + FreeSideOf(from, board) * halfSquare, half))
        .Together(ScaleTo(view, 0, half))
        .Call({view, [&view, start = home + FreeSideOf(to, board) * halfSquare] { view.SetPosition(start); }})
        .Then(MoveTo(view, home, half))
        .Together(ScaleTo(view, 1, half));
}

}  // namespace

void RiverMovementPresentationHandlerImp::MoveRiverCells(const std::vector<Ptr<RiverCell>>& riverCells,
                                                         Delegate<> onCompleted) {
    const GameBoard& board = GetNode().FindAbove<BoardPresenterNew>()->GameplayController().GetGameBoard();
    std::vector<Ref<TileStackPresenter>> carried;
    for (const Ptr<RiverCell> cell : riverCells) {
        const CellStack& square = *cell->Parent();
        // Each river cell needs a next one; where the river leaves the board, that is the cell
        // where it comes back.
        const CellStack& next = *cell->NextRiverCell()->Parent();
        for (const CellAttachment& attachment : square.Attachments())
            if (As<const LilyPad>(attachment) || As<const LilyPadBud>(attachment))
                Drift(attachment.GetComponent<CellAttachmentPresenter>()->GetNode(), square, next, board,
                      movementDuration);
        // The pads of this square have been sent off by now; only the tile stack is skipped when
        // it is missing or already destroyed.
        if (!square.HasTileStack() || square.CurrentTileStack()->IsDestroyed()) continue;
        TileStackPresenter& view = *square.CurrentTileStack()->GetComponent<TileStackPresenter>();
        // The model still stands on the old square, so a view that followed it would work against
        // the drift.
        view.SetLogicPositionUpdateFlag(false);
        Drift(view.GetNode(), square, next, board, movementDuration);
        carried.emplace_back(view);
    }
    // The order matters: onCompleted gives the rules the chance to move the stacks in the model,
    // and views that followed sooner would snap back to their old squares. A view may vanish in
    // the meantime, hence the check. With no river cells, onCompleted still comes after the full
    // duration.
    DelayCall(Seconds(movementDuration), [carried, onCompleted] {
        onCompleted();
        for (const Ref<TileStackPresenter>& view : carried)
            if (view) view->SetLogicPositionUpdateFlag(true);
    });
}

void RiverMovementPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("movementDuration", movementDuration);
}
