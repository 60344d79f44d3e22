/*
 * Gets a board without possible moves going again. If Update finds no possible move, it waits
 * until the board is at rest and the level is not over, and then TryFixBoard either shuffles or
 * places a rocket. Both work in two halves: the first locks input and hands the animation to a
 * presentation handler, and the completion callback then changes the board and releases input. The
 * number of shuffles since a move was last possible decides between the two.
 */
#include "board/engine/BoardShufflingSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/BoardStabilityCalculator.h"
#include "board/engine/CreationController.h"
#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Gatherings.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/engine/Records.h"
#include "board/engine/TilePlacerPresentationHandler.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/ColoredBead.h"
#include "foundation/base/MathExtra.h"

BoardShufflingSystem::BoardShufflingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      possibleMovesData(GetSessionData<PossibleMovesData>()),
      stabilityData(GetFrameData<StabilityData>()),
      inputControlData(GetSessionData<InputControlData>()),
      boardStabilityCalculator(gameplayController.Shared<BoardStabilityCalculator>()),
      gatherings(gameplayController.Shared<Gatherings>()),
      levelStoppingSystem(gameplayController.GetSystem<LevelStoppingSystem>()),
      presentationHandler(gameplayController.GetPresentationHandler<BoardShufflingPresentationHandler>()),
      tilePlacer(gameplayController.GetPresentationHandler<DefaultTilePlacerPresentationHandler>()) {
    SleepUnlessWritten(stabilityData);
}

void BoardShufflingSystem::Update(float dt) {
    // The shuffle also waits for brooms that are still sweeping, and for hammers and rockets that are about to strike a
    // tile that it would move.
    const bool isAtRest =
        stabilityData.wasStableLastChecked && boardStabilityCalculator.IsFullyFree() && !gatherings.IsAnyOnItsWay();
    if (possibleMovesData.isPossibleMoveAvailable)
        currentShufflesCount = 0;
    else if (isAtRest && !IsLevelOver())
        TryFixBoard();
}

// The level is about to stop, or only waits for pieces that are still flying to their goal.
bool BoardShufflingSystem::IsLevelOver() const {
    return levelStoppingSystem->ShouldStop() || levelStoppingSystem->GoalsAreReached();
}

void BoardShufflingSystem::TryFixBoard() {
    // The board can look at rest while the rocket is still on its way. Returning here prevents a
    // second rocket, and clearing the flag keeps the board marked as unstable until the callback
    // in PlaceRocket has run.
    if (isPlacingRocket) {
        stabilityData.wasStableLastChecked = false;
        return;
    }
    // With a limit of 4, counts 0 to 3 lead to a shuffle and count 4 leads to the rocket.
    // PlaceRocket leaves the count as it is, so if the rocket opens no move either, the next
    // attempt places another one.
    if (currentShufflesCount < MAX_SHUFFLE_COUNT)
        StartShuffling();
    else
        PlaceRocket();
}

void BoardShufflingSystem::StartShuffling() {
    std::vector<Ptr<CellStack>> cellStacksToShuffle;
    for (CellStack& cellStack : gameplayController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (QueryUtilities::HasTileOnTop<ColoredBead>(cellStack)) cellStacksToShuffle.push_back(cellStack);
    if (cellStacksToShuffle.empty()) return;  // there is nothing to shuffle

    stabilityData.wasStableLastChecked = false;
    inputControlData.AddLockedBy<ShufflingKeyType>();
    ++currentShufflesCount;

    // Each bead moves to the square of the next one, so that none stays where it is.
    MathExtra::Shuffle(cellStacksToShuffle, gameplayController.GetRandom());
    // These locks keep IsFullyFree false until ApplyShuffles releases them, so Update cannot start
    // another shuffle meanwhile. That would append to the vector that the presentation handler
    // still views through a span.
    ActionUtilites::LockTileStacksBy<ShufflingKeyType>(cellStacksToShuffle);
    // If the random order is A, B, C, the pairs are A to B, B to C and C to A. The modulo closes
    // the ring, so each stack is an origin once and each square a destination once.
    for (std::size_t i = 0; i < cellStacksToShuffle.size(); ++i)
        shuffles.push_back(
            {*cellStacksToShuffle[i]->CurrentTileStack(), *cellStacksToShuffle[(i + 1) % cellStacksToShuffle.size()]});
    presentationHandler->Shuffle(shuffles, Delegate<>(*this, &BoardShufflingSystem::ApplyShuffles));
    Events().Propagate(ShufflingBoardEvent(), this);
}

void BoardShufflingSystem::ApplyShuffles() {
    inputControlData.RemoveLockedBy<ShufflingKeyType>();
    // Because the pairs form a ring, overwriting a square's stack loses nothing: the stack that
    // lay there is the origin of another pair. The lock belongs to the tile stack, not to the
    // square, so it is released on the origin.
    for (const auto& [origin, destination] : shuffles) {
        ActionUtilites::Unlock(origin);
        destination.SetCurrnetTileStack(origin);
        origin.SetPosition(destination.Position());
    }
    shuffles.clear();
}

void BoardShufflingSystem::PlaceRocket() {
    const Ptr<CellStack> target = gameplayController.Shared<RandomCellStackChooser>().ChooseOne(
        [](CellStack& cellStack) { return QueryUtilities::HasTileOnTop<ColoredBead>(cellStack); });
    if (!target) return;

    isPlacingRocket = true;
    stabilityData.wasStableLastChecked = false;
    inputControlData.AddLockedBy<ShufflingKeyType>();
    Tile& rocket = ServiceLocator::Find<TileFactory>().CreateRocketTile();
    // The callback can run after this method has returned, so it holds its own copy of target.
    // Until then the old bead stays on its square, and ReplaceTileInBoard swaps it for the rocket.
    tilePlacer->PlaceSingle(rocket, *target, Delegate<>(*this, [this, &rocket, target] {
                                isPlacingRocket = false;
                                inputControlData.RemoveLockedBy<ShufflingKeyType>();
                                gameplayController.Shared<CreationController>().ReplaceTileInBoard(rocket, *target);
                            }));
}
