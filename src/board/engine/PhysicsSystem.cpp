/*
 * Moves tile stacks in two steps per frame: ApplyGravity decides which square a stack belongs to
 * next, and Advance brings its position closer to that square. A gravity pass gathers candidate
 * squares in mayMove and visits them in the order of their index, starting or stopping falls. It
 * is left out while nothing has changed that could affect it. Advance reports arrivals through
 * hasArrivals, so the next frame's pass decides whether a stack falls on or rests.
 */
#include "board/engine/PhysicsSystem.h"

#include <algorithm>
#include <cmath>

#include "board/engine/ActionUtilites.h"
#include "board/engine/BoardBlockageController.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/components/TileStackPhysicalState.h"

namespace {

// Leaves the lock and the position to the caller. The speed is cleared here, so the next fall
// starts from zero.
void Rest(TileStackPhysicalState& state) {
    state.SetPhysicsState(PhysicsState::Resting);
    state.speed = 0;
    state.hasReachedTarget = false;
}

// A stack that was taken off can still name a square as its parent while the square holds another
// stack or none, so both directions are checked.
bool IsOnBoard(const TileStack& tileStack) {
    return !tileStack.IsDestroyed() && tileStack.Parent()->CurrentTileStack().Get() == &tileStack;
}

}  // namespace

// seenRevision starts one off the current revision, so that the first Update applies gravity.
PhysicsSystem::PhysicsSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      fallBoard(gameplayController.GetGameBoard(), gameplayController.Shared<BoardBlockageController>()),
      activity(gameplayController.GetGameBoard().Activity()),
      generatedTileStacksData(GetFrameData<GeneratedTileStacksData>()),
      stabilityControlData(GetSessionData<StabilityControlData>()),
      mayMove(fallBoard.Squares().size()),
      seenRevision(activity.revision - 1) {
    fallingTileStacks.reserve(fallBoard.Squares().size());
    for (const FallSquare& square : fallBoard.Squares())
        if (square.HasTileStack()) Rest(*square.cellStack.CurrentTileStack()->componentCache.tileStackPhysicalState);
}

void PhysicsSystem::Update(float dt) {
    // Gravity comes first, so a stack that starts to fall already moves in the same frame.
    if (!IsGravityAtRest()) ApplyGravity();
    for (TileStack* tileStack : fallingTileStacks) Advance(*tileStack, dt);
}

bool PhysicsSystem::IsGravityAtRest() const {
    return activity.revision == seenRevision && !hasArrivals &&
           stabilityControlData.shouldForceStablize == wasForcedToStabilize && !looksEverywhere;
}

void PhysicsSystem::ApplyGravity() {
    const std::uint32_t revision = activity.revision;
    wasForcedToStabilize = stabilityControlData.shouldForceStablize;
    hasArrivals = false;
    fallBoard.ForgetFlow();
    mayMove.Clear();
    // Must come before FindFallingTileStacks, which then counts the new stacks as in flight before
    // fallBoard is asked about vacancies.
    StartGeneratedTileStacks();
    FindFallingTileStacks();
    FindWhatMayMove();
    // AddOriginsOf may add squares during this loop. Those with a higher index are still visited
    // in this pass, so a whole column can start to fall in one frame.
    for (std::size_t i = mayMove.FirstFrom(0); i != SquareSet::None; i = mayMove.FirstFrom(i + 1))
        ApplyGravityTo(fallBoard.Squares()[i]);
    seenRevision = revision;  // tiles that moved now may have made room for others
}

void PhysicsSystem::StartGeneratedTileStacks() {
    for (Ptr<TileStack> tileStack : generatedTileStacksData.tileStacks) {
        if (!IsOnBoard(*tileStack)) continue;  // another took its place
        const FallSquare& square = fallBoard.At(tileStack->Parent()->Position());
        // Origin and destination are the same: the stack already belongs here and only has to fall
        // into view.
        StartMove(*tileStack, square, square);
    }
}

void PhysicsSystem::FindFallingTileStacks() {
    // Stop leaves rested stacks in this list. They must go before ApplyGravityTo can start them
    // again, or they would be listed twice and advance twice per frame.
    std::erase_if(fallingTileStacks, [](const TileStack* tileStack) {
        return tileStack->componentCache.tileStackPhysicalState->GetPhysicsState() == PhysicsState::Resting ||
               tileStack->IsDestroyed();
    });
    fallBoard.inFlight.Clear();
    for (const TileStack* tileStack : fallingTileStacks) {
        if (!IsOnBoard(*tileStack) || tileStack->IsDepleted()) continue;
        // Only stacks that have reached their square may be given a new one. The others are still
        // on their way.
        const bool hasReachedTarget = tileStack->componentCache.tileStackPhysicalState->hasReachedTarget;
        (hasReachedTarget ? mayMove : fallBoard.inFlight).Add(fallBoard.At(tileStack->Parent()->Position()).index);
    }
}

void PhysicsSystem::FindWhatMayMove() {
    fallBoard.ForEachVacancy([this](FallSquare& vacancy) { AddOriginsOf(vacancy); });
    if (looksEverywhere)
        for (const FallSquare& square : fallBoard.Squares()) mayMove.Add(square.index);
}

// Adds the squares whose stacks could fall into this one. It is also used for a square that has
// just been left, so that the stacks behind it follow.
void PhysicsSystem::AddOriginsOf(FallSquare& vacancy) {
    fallBoard.AddOriginsAbove(vacancy, mayMove);
    // Tiles only slide in from the side where none come from above. Whether they do cannot change before it is the turn
    // of the tiles beside, because those above come later.
    if (!sidefallPriorities.empty() || !fallBoard.HasDownwardFlow(vacancy))
        fallBoard.AddOriginsBeside(vacancy, mayMove);
}

void PhysicsSystem::ApplyGravityTo(FallSquare& square) {
    if (!QueryUtilities::HasAnyTile(square.cellStack)) return;
    TileStack& tileStack = *square.cellStack.CurrentTileStack();
    const TileStackPhysicalState& state = *tileStack.componentCache.tileStackPhysicalState;
    const bool isFalling = state.GetPhysicsState() == PhysicsState::Falling;
    // A stack between two squares must arrive before it gets its next destination.
    if (isFalling && !state.hasReachedTarget) return;
    // The lock of physics itself is no obstacle, since each falling stack carries it. A lock of
    // another system is.
    if (!tileStack.componentCache.lockState->IsFreeOrLockedBy<PhysicsKeyType>()) return;
    if (!tileStack.Top().componentCache.tilePhysicalProperties->isAffectedByGravity) return;

    // When the board is forced to stabilize, nothing gets a destination: resting stacks stay, and
    // falling ones stop at the square they have reached.
    if (const FallSquare* destination = wasForcedToStabilize ? nullptr : DestinationOf(square)) {
        StartMove(tileStack, square, *destination);
        AddOriginsOf(square);
    } else if (isFalling) {
        Stop(tileStack);
    }
}

FallSquare* PhysicsSystem::DestinationOf(const FallSquare& square) {
    if (FallSquare* destination = fallBoard.DownwardDestinationOf(square)) return destination;
    // Straight down goes first, then left, then right. The flag is read only if the square exists.
    if (CanSideFall(square, square.bottomLeft, square.bottomLeft && square.bottomLeft->isClosedForFallsToLeft))
        return square.bottomLeft;
    if (CanSideFall(square, square.bottomRight, square.bottomRight && square.bottomRight->isClosedForFallsToRight))
        return square.bottomRight;
    return nullptr;
}

bool PhysicsSystem::CanSideFall(const FallSquare& origin, FallSquare* destination, bool isClosed) {
    if (!destination || isClosed || !destination->IsValidForMoving()) return false;
    // A square that is served from above is left to those tiles, except for a prioritized tile
    // whose own way down is blocked.
    return !fallBoard.HasDownwardFlow(*destination) ||
           (IsProritizeForSideFalling(QueryUtilities::TopTile(origin.cellStack)) && !origin.below->IsCrossable());
}

bool PhysicsSystem::IsProritizeForSideFalling(const Tile& tile) const {
    return std::ranges::any_of(sidefallPriorities, [&](const std::type_info* type) { return *type == typeid(tile); });
}

// The origin is free at once, although the stack is still seen there. The speed is kept, so a fall
// over several squares goes on accelerating.
void PhysicsSystem::StartMove(TileStack& tileStack, const FallSquare& origin, const FallSquare& destination) {
    TileStackPhysicalState& state = *tileStack.componentCache.tileStackPhysicalState;
    // Must be checked before the state is set to Falling below, so that a stack that falls on is
    // not listed again.
    if (state.GetPhysicsState() == PhysicsState::Resting) fallingTileStacks.push_back(&tileStack);
    origin.cellStack.DetachTileStack();
    destination.cellStack.SetCurrnetTileStack(tileStack);
    state.hasReachedTarget = false;
    state.SetPhysicsState(PhysicsState::Falling);
    ActionUtilites::Lock<PhysicsKeyType>(tileStack);
    // Puts the stack just above the exit, so that it slides in from there and not across the board
    // from the entrance.
    if (destination.isPortalExit) tileStack.SetPosition(destination.cellStack.Position() + OffsetOf(Direction::Up));
}

void PhysicsSystem::Stop(TileStack& tileStack) {
    tileStack.SetPosition(tileStack.Parent()->Position());
    ActionUtilites::Unlock(tileStack);
    Rest(*tileStack.componentCache.tileStackPhysicalState);
}

// With frames of 0.02 seconds, a fall from rest gains 1.96 in speed per frame, so the steps are
// 0.0392, 0.0784 and so on. One square down is reached in the seventh frame.
void PhysicsSystem::Advance(TileStack& tileStack, float dt) {
    TileStackPhysicalState& state = *tileStack.componentCache.tileStackPhysicalState;
    if (state.GetPhysicsState() == PhysicsState::Resting || !IsOnBoard(tileStack)) return;
    state.speed += FALL_ACCELERATION * dt;
    const float step = state.speed * dt;
    const FloatVector2 target = tileStack.Parent()->Position();
    const FloatVector2 way = target - tileStack.Position();
    const float distance = std::sqrt(way.x * way.x + way.y * way.y);
    // This also rules out a division by zero, as the distance is greater than a step that is at
    // least 0.
    if (distance > step) {
        tileStack.SetPosition(tileStack.Position() + way * (step / distance));
        return;
    }
    tileStack.SetPosition(target);
    // Only a new arrival counts. A stack that waits on its square does not cause a gravity pass in
    // every frame.
    hasArrivals |= !state.hasReachedTarget;
    state.hasReachedTarget = true;
}

void PhysicsSystem::UpdatePhysicBlockageFor(const CellStack& cellStack) {
    fallBoard.UpdateBlockageFor(fallBoard.At(cellStack.Position()));
    // Makes the next Update apply gravity, even if nothing else on the board has changed.
    seenRevision = activity.revision - 1;
}

bool PhysicsSystem::CalculateCanTileStackFallThrough(const CellStack& cellStack) {
    return !cellStack.HasTileStack() && fallBoard.DownwardDestinationOf(fallBoard.At(cellStack.Position()));
}

bool PhysicsSystem::IsDownwardFlowStoppedFor(IntVector2 position) {
    // This may be asked between two gravity passes, when the flow found in the last one may no
    // longer hold.
    fallBoard.ForgetFlow();
    return !fallBoard.HasDownwardFlow(fallBoard.At(position));
}
