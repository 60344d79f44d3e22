/*
 * Shows rabbits, buoyants, moles, butterflies, ladybugs and rivers as the rules move them. Each
 * port turns a call into animations and reports back through the delegates it was given; the mole
 * calls and Bounce have none. Butterflies and ladybugs share the local Climb, which counts
 * arrivals within a group and then the groups. Rivers use Drift, which picks between a plain move
 * and a detour past a free side, and they report by a timer.
 */
#include "board/view/ports/CreaturePorts.h"

#include <cstdlib>
#include <ranges>

#include "board/model/GameBoard.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/Portals.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/CellPresenter.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/CreaturePresenters.h"
#include "board/view/pieces/LadyBugElementPresenter.h"
#include "board/view/pieces/MoleTilePresenter.h"
#include "kit/ValueType.h"

namespace {

ClimberTilePresenter& ClimberOn(const TileStack& tileStack) { return ViewOf<ClimberTilePresenter>(tileStack.Top()); }

// Comes out of a portal there: from above, or from below.
void SlideOutOfPortal(TileStack& tileStack, const CellStack& square, Direction side, float duration,
                      Delegate<> onArrived) {
    const IntVector2 start = square.Position() + OffsetOf(side);
    const Node& home = ViewOf(square);
    const IntVector2 way = start - square.Position();
    // The y sign flips between board and view, so an offset of (0, 1) puts the stack one cell size
    // towards -y from home. This must come before the slide, which starts from where the view is.
    ViewOf(tileStack).SetPosition(home.Position() + Vector3(float(way.x), float(-way.y)) * BoardDimensions::CellSize);
    Movements::Slide(tileStack, square, duration, std::move(onArrived));
}

// Each climber takes the square above it; what stood on top goes to the lowest one.
void Climb(Base& port, const std::vector<MovementGroup>& groups, float duration,
           Delegate<const MovementGroup&> onMoveCompleted, Delegate<> onCompleted) {
    // Two groups with two climbers and one climber wait for three and two arrivals; after both
    // groups are reported, onCompleted follows.
    const Delegate<> allMoved = Movements::AfterAll(groups.size(), std::move(onCompleted));
    for (const MovementGroup& group : groups) {
        const auto isMoved = [group, onMoveCompleted, allMoved] {
            for (const Ptr<TileStack> climber : group.tileStacks) ClimberOn(*climber).PlayIdleEffect();
            onMoveCompleted(group);
            allMoved();
        };
        const Delegate<> arrived = Movements::AfterAll(group.tileStacks.size() + 1, {port, isMoved});
        const CellStack& lowest = *group.Tail().Parent();
        if (lowest.HasAttachment<PortalExit>())
            SlideOutOfPortal(*group.topTileStack, lowest, Direction::Up, duration, arrived);
        else
            Movements::Slide(*group.topTileStack, lowest, duration, arrived);
        // Destinations form a chain from the top: the last climber takes the top stack's square,
        // and each earlier one takes the square of the climber handled before it. Parent() must
        // still give the start squares, so the model may change only after this loop.
        Ptr<CellStack> above = group.topTileStack->Parent();
        for (const Ptr<TileStack> climber : std::views::reverse(group.tileStacks)) {
            ClimberOn(*climber).PlayFlyEffect();
            Node& view = ViewOf(*climber);
            view.SetIndex(view.Parent()->ChildCount() - 1);  // over what comes down
            if (climber->Parent()->HasAttachment<PortalExit>())
                SlideOutOfPortal(*climber, *above, Direction::Down, duration, arrived);
            else
                Movements::Slide(*climber, *above, duration, arrived);
            above = climber->Parent();
        }
    }
}

// Where the river leaves the board, or comes back.
Vector3 FreeSideOf(const CellStack& square, const GameBoard& board) {
    // The first free side wins, so a square with both left and up free gives left. A side is free
    // if it has no square or if an EmptyCell is on top there; with no free side, the result is
    // right.
    for (const Direction side : {Direction::Left, Direction::Right, Direction::Up, Direction::Down}) {
        const Ptr<CellStack> neighbour = board.DirectionalCellStackOf(square.Position(), side);
        const IntVector2 way = OffsetOf(side);
        if (!neighbour || (!neighbour->Stack().empty() && As<EmptyCell>(neighbour->Top())))
            return {float(way.x), float(-way.y)};
    }
    return {1, 0};
}

void Drift(Node& view, const CellStack& from, const CellStack& to, const GameBoard& board, float duration) {
    const IntVector2 way = to.Position() - from.Position();
    // From (2, 3) to (2, 4) the sum is 1 and the view goes straight there. From (0, 3) to (6, 3)
    // it is 6, and the view takes the detour below, as it would for a diagonal step with a sum of
    // 2.
    if (std::abs(way.x) + std::abs(way.y) <= 1) {
        MoveTo(view, ViewOf(to).WorldPosition(), duration, Space::World);
        return;
    }
    constexpr float halfSquare = BoardDimensions::CellSize / 2;
    const Vector3 home = ViewOf(to).Position();
    // The halves add up to the full duration, so a detour ends together with the plain moves and
    // with the timer in MoveRiverCells.
    const float half = duration / 2;
    // The view moves half a square out at the free side while it shrinks to nothing, is put half a
    // square outside the target, then moves in and grows back. The jump must stay between the
    // halves, where the scale is 0, or it would be seen.
    Sequence()
        .Then(MoveTo(view, view.Position() + FreeSideOf(from, board) * halfSquare, half))
        .Together(ScaleTo(view, 0, half))
        .Call({view, [&view, start = home + FreeSideOf(to, board) * halfSquare] { view.SetPosition(start); }})
        .Then(MoveTo(view, home, half))
        .Together(ScaleTo(view, 1, half));
}

}  // namespace

// --- Rabbits, buoyants and moles

void RabbitPresentationHandlerImp::Move(const std::vector<RabbitMovementData>& movementsData,
                                        Delegate<const RabbitMovementData&> onCompleted) {
    // Each hop keeps a copy of its movement and reports alone; an empty list reports nothing.
    for (const RabbitMovementData& movement : movementsData)
        Movements::Hop(*movement.rabbit, {*this, [movement, onCompleted] { onCompleted(movement); }});
}

void RabbitPresentationHandlerImp::Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) {
    // The animation's delegate has no argument, so the lambda adds the rabbit, which is held by
    // reference and must live until the animation ends.
    ViewOf<RabbitTilePresenter>(rabbit).PlayDestroyAnimation({*this, [&rabbit, onComplete] { onComplete(rabbit); }});
}

void RabbitPresentationHandlerImp::Bounce(HedgeCell& hedgeCell) {
    hedgeCell.GetComponent<CellPresenter>()->Play("bounce");
}

void BuoyantMovementPortImp::Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
                                  Delegate<const SwimmingData<Buoyant>&> onCompleted) {
    for (const SwimmingData<Buoyant>& movement : movementsData)
        Movements::Hop(*movement.swimmer, {*this, [movement, onCompleted] { onCompleted(movement); }}, "dive",
                       "surface");
}

void MolePresentationHandlerImp::HandleMoleMoved(Mole& mole, CellStack& destinationCellStack) {
    // The presenter of the destination's stack becomes the owner. If there is none, the mole's
    // presenter gets null for both the owner and the node.
    const auto owner = destinationCellStack.CurrentTileStack()->GetComponent<TileStackPresenter>();
    ViewOf<MoleTilePresenter>(mole).PlayRelocation(owner, owner ? owner->GetNode().Parent() : nullptr);
}

void MolePresentationHandlerImp::HandleMoleCaptured(Mole& mole, CellStack& sourceCellStack) {
    // Here the owner belongs to the stack that the mole is in now; the source square gives only a
    // world position.
    const auto owner = mole.Parent()->GetComponent<TileStackPresenter>();
    ViewOf<MoleTilePresenter>(mole).PrepareCapture(owner, ViewOf(sourceCellStack).WorldPosition(),
                                                   owner ? owner->GetNode().Parent() : nullptr);
}

// --- Climbers

void ButterflyMovementPresentationHandlerImp::Move(const std::vector<MovementGroup>& movementGroups,
                                                   Delegate<const MovementGroup&> onMoveCompleted,
                                                   Delegate<> onCompleted) {
    Climb(*this, movementGroups, movementDuration, std::move(onMoveCompleted), std::move(onCompleted));
}

void ButterflyMovementPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("movementDuration", movementDuration);
}

void LadyBugPresentationHandler::Move(const std::vector<MovementGroup>& movementGroups,
                                      Delegate<const MovementGroup&> onMoveCompleted, Delegate<> onCompleted) {
    Climb(*this, movementGroups, movementDuration, std::move(onMoveCompleted), std::move(onCompleted));
}

void LadyBugPresentationHandler::MoveToBoard(const Type&, CellStack& target, Delegate<> onPlacedAction) {
    ladyBugElementPresenter->MoveTilePresentationTo(target, *effectTarget, movementInfo, std::move(onPlacedAction));
}

void LadyBugPresentationHandler::RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs,
                                                Delegate<> onRemoveCompleted) {
    const Delegate<> gone = Movements::AfterAll(ladyBugs.size(), std::move(onRemoveCompleted));
    for (const Ptr<LadyBug> ladyBug : ladyBugs) {
        ladyBugElementPresenter->MoveTilePresentationOut(PresenterOf(*ladyBug)->GetNode(), *effectTarget, movementInfo,
                                                         {*this, [ladyBug, gone] {
                                                              // The presenter is looked up again because it may
                                                              // have gone during the flight. It is destroyed
                                                              // before the departure is counted, so no ladybug's
                                                              // view is left when onRemoveCompleted runs.
                                                              if (const auto left = PresenterOf(*ladyBug))
                                                                  left->Destroy();
                                                              gone();
                                                          }});
    }
}

void LadyBugPresentationHandler::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("movementDuration", movementDuration);
    field("ladyBugElementPresenter", ladyBugElementPresenter);
}

// --- Rivers

void RiverMovementPresentationHandlerImp::MoveRiverCells(const std::vector<Ptr<RiverCell>>& riverCells,
                                                         Delegate<> onCompleted) {
    // The board is found by searching upwards, so this port's node must be below a
    // BoardPresenterNew.
    const GameBoard& board = GetNode().FindAbove<BoardPresenterNew>()->GameplayController().GetGameBoard();
    std::vector<Ref<TileStackPresenter>> carried;
    for (const Ptr<RiverCell> cell : riverCells) {
        const CellStack& square = *cell->Parent();
        const CellStack& next = *cell->NextRiverCell()->Parent();
        // Lily pads and buds drift before the tile stack is tested, so they move even when the
        // square carries no stack.
        for (const CellAttachment& attachment : square.Attachments())
            if (As<const LilyPad>(attachment) || As<const LilyPadBud>(attachment))
                Drift(attachment.GetComponent<CellAttachmentPresenter>()->GetNode(), square, next, board,
                      movementDuration);
        if (!square.HasTileStack() || square.CurrentTileStack()->IsDestroyed()) continue;
        TileStackPresenter& view = *square.CurrentTileStack()->GetComponent<TileStackPresenter>();
        // Keeps the view from following its model during the drift.
        view.SetLogicPositionUpdateFlag(false);
        Drift(view.GetNode(), square, next, board, movementDuration);
        carried.emplace_back(view);
    }
    // One timer stands for all drifts, since they take the same time, and it calls onCompleted
    // even for an empty list. The flags go back on only after onCompleted, when the rules have had
    // their chance to move the model; earlier, a view could be pulled back to its old square.
    // Presenters that have gone by then are skipped.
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
