#include "board/view/ports/CreaturePorts.h"

#include "board/model/GameBoard.h"
#include "board/model/kinds/LilyPads.h"
#include "board/view/CellPresenter.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/TilePresenter.h"
#include "board/view/TileStackPresenter.h"
#include "kit/ValueType.h"

namespace {

CellStack& SquareOf(const Tile& tile) { return *tile.Parent()->Parent(); }

Vector3 PlaceOf(const CellStack& square) {
    return square.GetComponent<CellStackPresenter>()->GetNode().WorldPosition();
}

// Each climber takes the square above it; what stood on top goes to the lowest one.
void Climb(const std::vector<MovementGroup>& groups, float duration, Delegate<const MovementGroup&> onMoveCompleted,
           Delegate<> onCompleted) {
    const Delegate<> allMoved = Movements::AfterAll(groups.size(), std::move(onCompleted));
    for (const MovementGroup& group : groups) {
        const auto isMoved = [group, onMoveCompleted, allMoved] {
            onMoveCompleted(group);
            allMoved();
        };
        const Delegate<> arrived = Movements::AfterAll(group.tileStacks.size() + 1, {*group.topTileStack, isMoved});
        Ptr<CellStack> above = group.topTileStack->Parent();
        Movements::Slide(*group.topTileStack, *group.Tail().Parent(), duration, arrived);
        for (std::size_t i = group.tileStacks.size(); i-- > 0;) {
            Movements::Slide(*group.tileStacks[i], *above, duration, arrived);
            above = group.tileStacks[i]->Parent();
        }
    }
}

}  // namespace

// --- Rabbits, buoyants and moles

void RabbitPresentationHandlerImp::Move(const std::vector<RabbitMovementData>& movementsData,
                                        Delegate<const RabbitMovementData&> onCompleted) {
    for (const RabbitMovementData& movement : movementsData)
        Movements::Hop(*movement.rabbit, {*this, [movement, onCompleted] { onCompleted(movement); }});
}

void RabbitPresentationHandlerImp::Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) {
    PresenterOf(rabbit)->Play("pop", {*this, [&rabbit, onComplete] { onComplete(rabbit); }});
}

void RabbitPresentationHandlerImp::Bounce(HedgeCell& hedgeCell) {
    hedgeCell.GetComponent<CellPresenter>()->Play("bounce");
}

void BuoyantMovementPortImp::Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
                                  Delegate<const SwimmingData<Buoyant>&> onCompleted) {
    for (const SwimmingData<Buoyant>& movement : movementsData)
        Movements::Hop(*movement.swimmer, {*this, [movement, onCompleted] { onCompleted(movement); }});
}

void MolePresentationHandlerImp::HandleMoleMoved(Mole& mole, CellStack& destinationCellStack) {
    Movements::Hop(mole, {mole, [&mole] {
                              const Ptr<TilePresenter> view = PresenterOf(mole);
                              if (view) view->MoveTo(*mole.Parent()->GetComponent<TileStackPresenter>());
                          }});
}

void MolePresentationHandlerImp::HandleMoleCaptured(Mole& mole, CellStack& sourceCellStack) {
    PresenterOf(mole)->GetNode().SetWorldPosition(PlaceOf(sourceCellStack));
}

// --- Climbers

void ButterflyMovementPresentationHandlerImp::Move(const std::vector<MovementGroup>& movementGroups,
                                                   Delegate<const MovementGroup&> onMoveCompleted,
                                                   Delegate<> onCompleted) {
    Climb(movementGroups, movementDuration, std::move(onMoveCompleted), std::move(onCompleted));
}

void ButterflyMovementPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("movementDuration", movementDuration);
}

void LadyBugPresentationHandler::Move(const std::vector<MovementGroup>& movementGroups,
                                      Delegate<const MovementGroup&> onMoveCompleted, Delegate<> onCompleted) {
    Climb(movementGroups, movementDuration, std::move(onMoveCompleted), std::move(onCompleted));
}

void LadyBugPresentationHandler::MoveToBoard(const Type&, CellStack& target, Delegate<> onPlacedAction) {
    const Ptr<CellStack> targets[] = {target};
    Throw("board/lady-bug", GetNode(), targets, {}, std::move(onPlacedAction));
}

void LadyBugPresentationHandler::RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs,
                                                Delegate<> onRemoveCompleted) {
    const Delegate<> gone = Movements::AfterAll(ladyBugs.size(), std::move(onRemoveCompleted));
    for (const Ptr<LadyBug> ladyBug : ladyBugs) {
        TilePresenter& view = *PresenterOf(*ladyBug);
        Movements::Gather(view.GetNode(), *effectTarget, GetNode().WorldPosition(), movementInfo,
                          {*this, [ladyBug, gone] {
                               if (const auto left = PresenterOf(*ladyBug)) left->Destroy();
                               gone();
                           }});
    }
}

void LadyBugPresentationHandler::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("movementDuration", movementDuration);
}

// --- Rivers

void RiverMovementPresentationHandlerImp::MoveRiverCells(const std::vector<Ptr<RiverCell>>& riverCells,
                                                         Delegate<> onCompleted) {
    std::vector<Ref<TileStackPresenter>> carried;
    for (const Ptr<RiverCell> cell : riverCells) {
        const CellStack& square = *cell->Parent();
        const Vector3 next = PlaceOf(*cell->NextRiverCell()->Parent());
        for (const CellAttachment& attachment : square.Attachments())
            if (As<const LilyPad>(attachment) || As<const LilyPadBud>(attachment))
                MoveTo(attachment.GetComponent<CellAttachmentPresenter>()->GetNode(), next, movementDuration,
                       Space::World);
        if (!square.HasTileStack()) continue;
        TileStackPresenter& view = *square.CurrentTileStack()->GetComponent<TileStackPresenter>();
        view.SetLogicPositionUpdateFlag(false);
        MoveTo(view.GetNode(), next, movementDuration, Space::World);
        carried.emplace_back(view);
    }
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

// --- The cat

void CatManagementSystemPresentationPort::LookAt(Cat& cat, const CellStack& target) {
    PresenterOf(cat)->Turn(RelativeDirectionOf(SquareOf(cat).Position(), target.Position()));
}

void CatManagementSystemPresentationPort::SwapCat(Cat& cat, CellStack& target, Delegate<> onComplete) {
    LookAt(cat, target);
    CellStack& home = SquareOf(cat);
    const Delegate<> arrived = Movements::AfterAll(1 + target.HasTileStack(), std::move(onComplete));
    Movements::Slide(*cat.Parent(), target, movementAnimationDuration, arrived);
    if (target.HasTileStack()) Movements::Slide(*target.CurrentTileStack(), home, movementAnimationDuration, arrived);
}

void CatManagementSystemPresentationPort::Hit(Cat& cat, CellStack& target, Delegate<> onHit, Delegate<> onComplete) {
    LookAt(cat, target);
    PresenterOf(cat)->Play("strike", std::move(onComplete));
    DelayCall(Seconds(0.15f), onHit);
}

void CatManagementSystemPresentationPort::MoveCatToFood(Cat& cat, CatFood& catFood, Delegate<> onComplete) {
    LookAt(cat, SquareOf(catFood));
    Movements::Slide(*cat.Parent(), SquareOf(catFood), movementAnimationDuration, std::move(onComplete));
}

void CatManagementSystemPresentationPort::Gather(Tile& tile, Cat& cat, Delegate<> onDetached, Delegate<> onGathered) {
    FlyingPort::Gather(PresenterOf(tile)->GetNode(), PresenterOf(cat)->GetNode().WorldPosition(), std::move(onDetached),
                       {*this, [&tile, onGathered] {
                            onGathered();
                            if (const auto left = PresenterOf(tile)) left->Destroy();
                        }});
}

void CatManagementSystemPresentationPort::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("movementAnimationDuration", movementAnimationDuration);
}
