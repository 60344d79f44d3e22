/*
 * Turns the direction shared by the compasses a quarter clockwise for each counted move and tells
 * the view. The direction lies in the session's board data, where CompassDestructionSystem reads
 * it. If rainbows are active, the turn is only counted, and it is made up for in the update that
 * finds those rainbows gone from their stacks.
 */
#include "board/mechanics/CompassRotationSystem.h"

#include "board/model/kinds/Rainbow.h"

namespace {

Direction NextClockwiseOf(Direction direction) {
    switch (direction) {
        case Direction::Up:
            return Direction::Right;
        case Direction::Right:
            return Direction::Down;
        case Direction::Down:
            return Direction::Left;
        case Direction::Left:
            return Direction::Up;
        default:
            return direction;
    }
}

}  // namespace

CompassRotationSystem::CompassRotationSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      compassBoardData(GetSessionData<CompassBoardData>()),
      rainbowActivationData(GetFrameData<RainbowActivationData>()),
      compassPresentationPort(gameplayController.GetPresentationHandler<CompassPresentationPort>()) {
    // The set is filled once from the board as it stands now and only shrinks afterwards. When it
    // is empty, the system has no more work.
    for (Ptr<CompassTile> compass :
         QueryUtilities::ExtractTiles<CompassTile>(gameBoard.leftToRightTopDownCellStackArray))
        compasses.insert(compass);
    SleepUnlessWritten(destroyedObjectsData, userMovementData, rainbowActivationData);
}

void CompassRotationSystem::Update(float dt) {
    ForgetDestroyedCompasses();
    if (IsMoveCounted()) ChangeDirectionCompasses();
    ProcessPendingRotationCompasses();
}

void CompassRotationSystem::ForgetDestroyedCompasses() {
    for (Ptr<Tile> tile : destroyedObjectsData.tiles)
        if (const Ptr<CompassTile> compass = As<CompassTile>(tile)) compasses.erase(compass);
}

void CompassRotationSystem::ChangeDirectionCompasses() {
    // A rainbow left over from an earlier move delays this turn as well, so turns are made in
    // order.
    for (Ptr<Rainbow> rainbow : rainbowActivationData.activeRainbowes) causesOfDelay.insert(rainbow);
    if (causesOfDelay.empty())
        DoOneRotation();
    else
        ++pendingChangeDirectionCount;
}

void CompassRotationSystem::ProcessPendingRotationCompasses() {
    // A rainbow no longer counts once its parent stack does not contain it. This relies on the
    // rainbow keeping its link to the parent after it has left.
    erase_if(causesOfDelay, [](Ptr<Rainbow> rainbow) { return !rainbow->Parent()->Stack().contains(*rainbow); });
    if (!causesOfDelay.empty()) return;
    // Postponed turns are made one by one: with two waiting, Up becomes Right and then Down, and
    // the view gets two calls.
    for (; pendingChangeDirectionCount > 0; --pendingChangeDirectionCount) DoOneRotation();
}

void CompassRotationSystem::DoOneRotation() {
    compassBoardData.currentDirection = NextClockwiseOf(compassBoardData.currentDirection);
    compassPresentationPort->Rotate(compasses, compassBoardData.currentDirection);
}
