/*
 * Plays the end of a won level as a state machine that Update drives. Activating hands one special
 * piece at a time to other systems through the frame data, Waiting lets the board settle, and
 * Placing turns remaining moves into new pieces, which lead back through Waiting to Activating.
 * Once isDepleted is set, the current round of activations is the last. Skip leaves this path and
 * goes through Waiting straight to Finished.
 */
#include "board/engine/LevelWinSequenceSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/BoardStabilityCalculator.h"
#include "board/engine/CreationController.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/engine/Records.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"

namespace {

constexpr float INTERVAL = 0.25f;  // seconds from one special piece to the next
constexpr float SecondsAfterLastPiece = 1;
constexpr float SecondsAfterPlacement = 2.5f;
constexpr double RocketChance = 0.66;  // otherwise, a remaining move turns into a bomb

bool HasBeadOnTop(const CellStack& cellStack) {
    return cellStack.Top().CanContainTile() && QueryUtilities::HasTileOnTop<ColoredBead>(cellStack);
}

}  // namespace

LevelWinSequenceSystem::LevelWinSequenceSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      internalExplosionActivationData(GetFrameData<InternalExplosionActivationData>()),
      directRainbowActivationRequestData(GetFrameData<DirectRainbowActivationRequestData>()),
      levelWinningData(GetFrameData<LevelWinningData>()),
      stabilityData(GetFrameData<StabilityData>()),
      presentationHandler(gameplayController.GetPresentationHandler<WinSequencePresentationHandler>()) {}

void LevelWinSequenceSystem::OnActivated() {
    remainingMoves = gameplayController.GetSystem<LevelStoppingSystem>()
                         ->FindStoppingCondition<MovementStopCondition>()
                         ->RemainingMovements();
    // With no moves left, the first round of activations already leads to Finished instead of
    // Placing.
    isDepleted = remainingMoves < 1;
    isSkipped = false;
    currentState = State::Idle;
    // The state is reset before this call, so a handler that calls back at once still finds Idle.
    // If Skip came first, the state is no longer Idle and a late callback changes nothing.
    presentationHandler->HandleActivation(Delegate<>(*this, [this] {
        if (currentState == State::Idle) currentState = State::Activating;
    }));
}

void LevelWinSequenceSystem::Update(float dt) {
    // Idle and Finished do nothing here. Placing lasts until the handler reports completion, and
    // isDepleted keeps later frames from placing the moves again.
    if (currentState == State::Activating)
        UpdateActivating(dt);
    else if (currentState == State::Waiting)
        UpdateWaiting(dt);
    else if (currentState == State::Placing && !isDepleted)
        PlaceRemainingMoves();
}

void LevelWinSequenceSystem::UpdateActivating(float dt) {
    sinceActivation += dt;
    if (sinceActivation < INTERVAL) return;

    bool isAnyLeft = false;
    for (CellStack& cellStack : gameplayController.GetGameBoard().leftToRightButtomUpCellStackArray) {
        const bool isExplosive = QueryUtilities::HasTileOnTop<ExplosiveTile>(cellStack);
        if (!isExplosive && !QueryUtilities::HasTileOnTop<Rainbow>(cellStack)) continue;
        // Set before the check for locks: a piece that is not free yet is passed over in this
        // frame, but still keeps the round from ending.
        isAnyLeft = true;
        if (!QueryUtilities::IsFullyFree(cellStack)) continue;
        auto& targets =
            isExplosive ? internalExplosionActivationData.targets : directRainbowActivationRequestData.targets;
        targets.push_back(cellStack.CurrentTileStack());
        // One piece per interval. When nothing could be set off, the time is not reset, so the
        // search runs again in the next frame.
        sinceActivation = 0;
        return;
    }
    if (!isAnyLeft && gameplayController.Shared<BoardStabilityCalculator>().CalculateIsStable())
        WaitOnStableBoard(SecondsAfterLastPiece, isDepleted ? State::Finished : State::Placing);
}

void LevelWinSequenceSystem::WaitOnStableBoard(float seconds, State next) {
    currentState = State::Waiting;
    remainingTime = seconds;
    stateAfterWaiting = next;
}

void LevelWinSequenceSystem::UpdateWaiting(float dt) {
    if (!stabilityData.wasStableLastChecked) return;
    // Only stable frames count, and unrest pauses the countdown without restarting it. After 0.6
    // of 1 second, a disturbed board still needs 0.4 seconds once it is stable again.
    remainingTime -= dt;
    if (remainingTime > 0) return;
    currentState = stateAfterWaiting;
    if (currentState == State::Finished) Finish();
}

void LevelWinSequenceSystem::PlaceRemainingMoves() {
    isDepleted = true;
    // The handler gets only a span of this vector, and OnPlacementFinished reads it again, so it
    // must stay unchanged until then.
    tilesToPlace.clear();
    for (Ptr<CellStack> target :
         gameplayController.Shared<RandomCellStackChooser>().Choose(remainingMoves, HasBeadOnTop)) {
        ActionUtilites::Lock<WinSequenceKeyType>(*target->CurrentTileStack());
        tilesToPlace.push_back({CreateAnExplosive(), target});
    }
    // Without a bead to replace, the handler is not called, so nothing else would lead out of
    // Placing.
    if (tilesToPlace.empty()) {
        OnPlacementFinished();
        return;
    }
    const auto onPlaced = [this](const TileToPlace& placed) {
        gameplayController.Shared<CreationController>().ReplaceTileInBoard(*placed.tile, *placed.targetCellStack);
        // Keeps Skip from counting a move twice. If 3 of 5 pieces have landed, Skip creates 2 for
        // scoring and finds the others on the board.
        --remainingMoves;
    };
    presentationHandler->PlaceExplosives(tilesToPlace, Delegate<TileToPlace>(*this, onPlaced),
                                         Delegate<>(*this, &LevelWinSequenceSystem::OnPlacementFinished));
}

void LevelWinSequenceSystem::OnPlacementFinished() {
    for (const TileToPlace& placed : tilesToPlace)
        if (placed.targetCellStack->HasTileStack())
            ActionUtilites::UnlockWithKey<WinSequenceKeyType>(*placed.targetCellStack->CurrentTileStack());
    // After Skip, the state is Waiting with Finished to follow. Without this check, a late
    // completion would start another round.
    if (currentState == State::Placing) WaitOnStableBoard(SecondsAfterPlacement, State::Activating);
}

void LevelWinSequenceSystem::Skip() {
    // A second call would score the same pieces again.
    if (isSkipped) return;
    isSkipped = true;
    presentationHandler->HandleSkipping();
    // Zero seconds still means waiting for a stable board: Finish runs in the first Update that
    // finds it stable.
    WaitOnStableBoard(0, State::Finished);
    for (int i = 0; i < remainingMoves; ++i) levelWinningData.calculatedScoringTiles.push_back(CreateAnExplosive());
    for (const CellStack& cellStack : gameplayController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (QueryUtilities::HasTileOnTop<ExplosiveTile>(cellStack) || QueryUtilities::HasTileOnTop<Rainbow>(cellStack))
            levelWinningData.calculatedScoringTiles.push_back(QueryUtilities::TopTile(cellStack));
}

void LevelWinSequenceSystem::Finish() {
    presentationHandler->HandleFinishing();
    gameplayController.DeactivateSystem<LevelWinSequenceSystem>();
    levelWinningData.isWinSequenceEnded = true;
}

Tile& LevelWinSequenceSystem::CreateAnExplosive() {
    auto& tileFactory = ServiceLocator::Find<TileFactory>();
    // A draw of 0.7 gives a bomb, 0.5 a rocket, and exactly 0.66 still a rocket.
    return gameplayController.GetRandom().Unit() > RocketChance ? tileFactory.CreateBombTile()
                                                                : tileFactory.CreateRocketTile();
}
