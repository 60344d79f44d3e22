#include "board/view/ports/MachinePorts.h"

#include "board/model/kinds/ColorCollectors.h"
#include "board/view/BoardBursts.h"
#include "board/view/CellPresenter.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/TilePresenter.h"
#include "board/view/TileStackPresenter.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "foundation/platform/GlideUtilities.h"
#include "kit/ValueType.h"

namespace {

Vector3 PlaceOf(const CellStack& square) {
    return square.GetComponent<CellStackPresenter>()->GetNode().WorldPosition();
}

}  // namespace

void VacuumCleanerActivationPresentationHandlerImp::Activate(VacuumCleaner& vacuumCleaner,
                                                             const std::vector<Ptr<CellStack>>& path,
                                                             Delegate<CellStack&> onCellStackReached,
                                                             Delegate<> onCompleted) {
    TilePresenter& view = *PresenterOf(vacuumCleaner);
    view.GetNode().SetParent(*targetContainer, Keep::World);
    view.Play("charge", {*this, [this, &vacuumCleaner, path, onCellStackReached, onCompleted] {
                             const Ptr<TilePresenter> moving = PresenterOf(vacuumCleaner);
                             Movements::Sweep(moving ? moving->GetNode() : GetNode(), path, UnitsPerSecond(moveSpeed),
                                              onCellStackReached, onCompleted);
                         }});
}

void VacuumCleanerActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("moveSpeed", moveSpeed);
    field("targetContainer", targetContainer);
}

// --- Hoses: the head takes the place of the piece that it swallows.

void HosePresentationHandlerImp::Roll(HoseHead& hoseHead, Direction, Delegate<> onComplete) {
    PresenterOf(*hoseHead.NextTile())->Play("disappear");
    Movements::Slide(*hoseHead.Parent(), *hoseHead.NextTile()->Parent()->Parent(), 0.2f, std::move(onComplete));
}

void HosePresentationHandlerImp::SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) {
    PresenterOf(hoseHead)->Turn(directionToNextTile);
}

void HosePresentationHandlerImp::Destroy(HoseHead& hoseHead, Delegate<> onComplete) {
    Roll(hoseHead, Direction::None, std::move(onComplete));
}

void BeachBallActivationPresentationHandlerImp::Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) {
    PresenterOf(beachBallMainTile)->Play("charge", std::move(onCompleted));
}

// --- Blankets

void BlanketPresentationHandlerImp::PlayRopeHitAnimation(Blanket& blanket, BlanketRopeDirection,
                                                         Delegate<> onCompleted) {
    PresenterOf(blanket)->Refresh();
    PresenterOf(blanket)->Play("hit", std::move(onCompleted));
}

void BlanketPresentationHandlerImp::Destroy(const Rows& blankets, Delegate<> onAnimationCompleted) {
    StartRoutine(RollUp(blankets, std::move(onAnimationCompleted)));
}

Routine BlanketPresentationHandlerImp::RollUp(Rows rows, Delegate<> onAnimationCompleted) {
    for (const auto& [row, blankets] : rows) {
        for (const Ptr<Blanket> blanket : blankets)
            if (const auto view = PresenterOf(*blanket)) view->Play("roll-up");
        co_await Seconds(0.12f);
    }
    co_await Seconds(0.1f);
    onAnimationCompleted();
}

void StitchBoxPresentationHandlerImp::Destroy(StitchBox& stitchBox, Delegate<> onWaitingCompleted,
                                              Delegate<> onAnimationCompleted) {
    PresenterOf(stitchBox)->Refresh();
    PresenterOf(stitchBox)->Play("pop", std::move(onAnimationCompleted));
    DelayCall(Seconds(destroyDelay), onWaitingCompleted);
}

void StitchBoxPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("destroyDelay", destroyDelay);
}

void CompassPresentHandlerImp::Rotate(const Compasses& allCompassBoard, Direction currentDirection) {
    for (const Ptr<CompassTile> compass : allCompassBoard)
        if (const auto view = PresenterOf(*compass)) view->Turn(currentDirection);
}

// --- Rockets

void RocketActivationPresentationHandlerImp::Activate(RocketBox& rocketBox,
                                                      const std::vector<Ptr<CellStack>>& rocketTargets,
                                                      Delegate<CellStack&> onTargetHit,
                                                      Delegate<> onRocketBoxDepleted) {
    TilePresenter& view = *PresenterOf(rocketBox);
    view.Play("charge",
              {*this, [this, place = view.GetNode().WorldPosition(), rocketTargets, onTargetHit, onRocketBoxDepleted] {
                   for (const Ptr<CellStack> target : rocketTargets) Fire(place, *target, onTargetHit);
                   onRocketBoxDepleted();
               }});
}

void RocketActivationPresentationHandlerImp::HandleRocketActivationTo(ArtifactWithRocketMainCell& artifactCell,
                                                                      const std::vector<Ptr<CellStack>>& targets,
                                                                      Delegate<CellStack&> onTargetHit) {
    const Vector3 place = artifactCell.GetComponent<CellPresenter>()->GetNode().WorldPosition();
    DelayCall(Seconds(0.4f), [this, place, targets, onTargetHit] {
        ServiceLocator::Find<BoardBursts>().Play("big-explosion", place);
        for (const Ptr<CellStack> target : targets) Fire(place, *target, onTargetHit);
    });
}

void RocketActivationPresentationHandlerImp::Fire(Vector3 from, CellStack& target,
                                                  const Delegate<CellStack&>& onTargetHit) {
    const Vector3 to = PlaceOf(target);
    Node& icon = rocketTargetIconMolde->Copy(*effectTarget);
    icon.SetWorldPosition(to);
    icon.SetActive(true);
    Node& rocket = rocketMolde->Copy(*effectTarget);
    rocket.SetWorldPosition(from);
    rocket.SetActive(true);
    GlideUtilities::DoMoveWithForce(rocket, movementInfo.force, movementInfo.forceAngle, to.Flat(),
                                    UnitsPerSecond(movementInfo.speed), true)
        .SetEase(movementInfo.curve)
        .OnComplete({*this, [to, icon = Ref(icon), rocket = Ref(rocket), &target, onTargetHit] {
                         for (const Ref<Node>& flown : {icon, rocket})
                             if (flown) flown->Destroy();
                         ServiceLocator::Find<BoardBursts>().Play("explosion", to);
                         if (ServiceLocator::Has<GameplaySoundManager>())
                             ServiceLocator::Find<GameplaySoundManager>().PlayHitSound("sounds/rocket-hit");
                         onTargetHit(target);
                     }});
}

void RocketActivationPresentationHandlerImp::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("rocketMolde", rocketMolde);
    field("rocketTargetIconMolde", rocketTargetIconMolde);
}
