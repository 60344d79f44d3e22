/*
 * Sends destroyed goal pieces, or copies of them, flying to their counters, and plays the effect
 * there when they land. Tiles and cells that fly themselves go through MoveToGoal, while fireflies
 * and cake slices go as copies through SendCopy. Both end in Arrive, which takes back one pending
 * gathering. So exactly one must be announced before each flight, directly or through Expect, or
 * the counter would show a wrong number.
 */
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"

#include <algorithm>

#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Buoyant.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/JamJar.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/BoardDimensions.h"
#include "board/view/CellPresenter.h"
#include "board/view/IGoalTargetGathering.h"
#include "board/view/PresentationDestructionUtility.h"
#include "board/view/TilePresenter.h"
#include "board/view/pieces/CakeTilePresenter.h"
#include "board/view/pieces/FireflyJarPresenter.h"
#include "board/view/pieces/RockWithGemTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GoalTargetGatheringPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.GoalTargetGatheringPresentationHandlerImp");

namespace {

constexpr float goalDetachDelay = 0.2f;     // seconds until the rules may fill the place of a piece that flies away
constexpr Vector3 giftForce{-100, 100, 0};  // how a firefly or a slice of a cake sets off: up to the left

template <class... Kinds>
bool IsOneOf(const auto& piece) {
    return (bool(As<Kinds>(piece)) || ...);
}

// Most pieces leap up first and fly on from there. The others fly when the animation of their last hit is over.
void BreakLoose(TilePresenter& view, const Delegate<>& onLoose) {
    const bool leaps = view.GetRig()->HasClip("leap");
    // Only one of the two calls gets onLoose, so the piece sets off once, whether it has the clip
    // or not.
    view.PlayHitEffect(leaps ? Delegate<>() : onLoose);
    if (leaps) view.Play("leap", onLoose);
}

}  // namespace

// The tile must be a goal object with a presenter and a counter. Depending on AsGoal its view
// stays and is destroyed in place, breaks loose first, or flies at once.
void GoalTargetGatheringPresentationHandlerImp::GatherOnDestruction(Tile& tile, Delegate<> onTileDestroyed) {
    const GoalObject& object = *As<GoalObject>(tile);
    TilePresenter& view = *PresenterOf(tile);
    if (view.AsGoal() == GoalExit::StaysInPlace) {
        if (IsHitBasedGoalTarget(tile))
            HandleHitBasedTarget(tile);
        else
            goalsPresentationController->FindPresenterFor(object)->PlayGatheringEffect();
        return PresentationDestructionUtility::Destroy(tile, std::move(onTileDestroyed));
    }
    // Keeping the world position lets the view change its parent without a jump on the screen.
    view.GetNode().SetParent(*effectContainer, Keep::World);
    // Object and view are captured by reference, so both must live until the piece takes off. The
    // rules hear of the destruction 0.2 seconds after that, not on landing, so the board need not
    // wait for the flight.
    const auto fly = [this, &object, &view, onTileDestroyed] {
        MoveToGoal(object, view.GetNode(), {*this, [&view] { view.Destroy(); }});
        if (const auto gathered = As<IGoalTargetGathering>(view)) gathered->OnGoalTargetGathering();
        DelayCall(Seconds(goalDetachDelay), onTileDestroyed);
    };
    // Announced before the break animation, so the counter treats the piece as under way although
    // it has not moved yet.
    goalsPresentationController->FindPresenterFor(object)->IncreasePendingGatherings();
    view.Refresh();  // a gem without its sand, a ball without its number
    if (view.AsGoal() == GoalExit::BreaksBeforeFlying) return BreakLoose(view, {*this, fly});
    view.PlayHitSound();
    fly();
}

void GoalTargetGatheringPresentationHandlerImp::GatherOnDestruction(Cell& cell) {
    const GoalObject& object = *As<GoalObject>(cell);
    GoalPresenter& goal = *goalsPresentationController->FindPresenterFor(object);
    // These two kinds never fly, so nothing is announced as pending for them.
    if (IsOneOf<IvyRootCell, HedgeCell>(cell)) {
        goal.PlayGatheringEffect();
        return PresentationDestructionUtility::Destroy(cell);
    }
    goal.IncreasePendingGatherings();
    CellPresenter& view = *cell.GetComponent<CellPresenter>();
    MoveToGoal(object, view.GetNode(), {*this, [&view] { view.Destroy(); }});
    const Vector2 size = view.GetNode().Size();  // artifacts are larger than their counter
    // If a cell measured 100, a view of 200 by 150 would shrink to 0.5. The limit of 1 keeps
    // smaller views from growing.
    ScaleTo(view.GetNode(), std::min(BoardDimensions::CellSize / std::max(size.x, size.y), 1.f), 0.4f);
    RotateTo(view.GetNode(), 0, 0.4f);  // and some lie on their side
}

void GoalTargetGatheringPresentationHandlerImp::MoveToGoal(const GoalObject& object, Node& view, Delegate<> onReached) {
    GoalPresenter& goal = *goalsPresentationController->FindPresenterFor(object);
    Movements::Gather(view, *effectContainer, goal.TargetPosition(), targetToGoalMovementInfo,
                      {*this, [this, &goal, onReached] {
                           onReached();
                           Arrive(goal);
                       }});
}

// Reserves a place at the counter for a copy. A caller that gets a presenter must follow with one
// SendCopy to it; null means that nothing was reserved.
Ptr<GoalPresenter> GoalTargetGatheringPresentationHandlerImp::Expect(const GoalObject& object) {
    const Ptr<GoalPresenter> goal = goalsPresentationController->FindPresenterFor(object);
    // If one piece is missing and one has departed in this frame, 1 > 1 fails, and a second piece
    // is not sent.
    if (!goal || !goal->IsMissingAny()) return nullptr;
    goal->IncreasePendingGatherings();
    return goal;
}

// Leaves the original view as it is and does not announce the flight itself; that is the part of
// Expect.
Node& GoalTargetGatheringPresentationHandlerImp::SendCopy(GoalPresenter& goal, const Node& view, Vector3 initialForce,
                                                          Delegate<> onReached) {
    Node& copy = view.Copy(*effectContainer);
    const Vector3 from = view.WorldPosition();
    copy.SetWorldPosition(from);
    copy.SetActive(true);
    // From (300, 200), giftForce gives (200, 300) as the first point, then the start again, then
    // the counter, which bends the path.
    const BezierStep way{from + initialForce, from, goal.TargetPosition()};
    MoveAlong(copy, {&way, 1}, UnitsPerSecond(targetToGoalMovementInfo.speed))
        .SetEase(Ease::InSine)
        .OnComplete({*this, [this, &goal, copy = Ref(copy), onReached] {
                         // The node is also handed to the caller and may be gone by now. The
                         // arrival is counted either way.
                         if (copy) copy->Destroy();
                         Arrive(goal);
                         onReached();
                     }});
    return copy;
}

// False also when the goal has no counter, or when enough pieces have departed in this frame.
bool GoalTargetGatheringPresentationHandlerImp::IsHitBasedGoalTarget(const Tile& tile) const {
    const auto object = As<const HitBasedGoalObject>(tile);
    const Ptr<GoalPresenter> goal = object ? goalsPresentationController->FindPresenterFor(*object) : nullptr;
    return goal && goal->IsMissingAny();
}

// Uses the result of Expect without a null check, so IsHitBasedGoalTarget must have been true just
// before.
void GoalTargetGatheringPresentationHandlerImp::HandleHitBasedTarget(const Tile& tile) {
    TilePresenter& view = *PresenterOf(tile);
    if (const auto jar = As<FireflyJarPresenter>(view)) {
        // Reserved at the hit, although the firefly leaves only when the jar reports its exit.
        GoalPresenter& goal = *Expect(*As<const FireflyJar>(tile));
        jar->RegisterOnFireflyExited({*this, [this, jar, &goal] {
                                          // SendCopy starts from where its source stands, so the
                                          // shared firefly is moved to the exit first.
                                          fireflyPresenter->SetWorldPosition(jar->FireFlyExitPosition());
                                          SendCopy(goal, *fireflyPresenter, giftForce);
                                      }});
    }
    // Expect runs only if there is a slice to send, so no place stays reserved without a flight.
    if (const auto cake = As<CakeTilePresenter>(view))
        if (const Ptr<Node> slice = cake->GetPendingToRemoveCakeSlice())
            SendCopy(*Expect(*As<const Cake>(tile)), *slice, giftForce);
}

void GoalTargetGatheringPresentationHandlerImp::Arrive(GoalPresenter& goal) {
    goal.DecreasePendingGatherings();
    goal.PlayGatheringEffect();
}

void GoalTargetGatheringPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("targetToGoalMovementInfo", targetToGoalMovementInfo);
    field("effectContainer", effectContainer);
    field("fireflyPresenter", fireflyPresenter);
    field("goalsPresentationController", goalsPresentationController);
}
