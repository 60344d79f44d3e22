/*
 * Stands in for the view of a turn, so the rules can run without showing anything. Methods without
 * a delegate mostly do nothing; those with one must still answer it, since the rules wait for that
 * call before they go on. Answers go through `Answer` or, where the port names a delay,
 * `AnswerAfter`, both from `PortStandIn`. Goal gathering is the exception: it really destroys the
 * presentation of the tile or cell.
 */
#pragma once

#include "board/engine/BeachBallActivationSystem.h"
#include "board/engine/BoardShufflingSystem.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/ExtraMoveApplyingSystem.h"
#include "board/engine/GoalTargetGatheringDestructionHandler.h"
#include "board/engine/HintingSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/LevelWinSequenceSystem.h"
#include "board/engine/MatchingComboSystem.h"
#include "board/engine/PowerUpActivationSystem.h"
#include "board/engine/RainbowActivationSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/engine/SwappingPresentationHandler.h"
#include "board/view/PresentationDestructionUtility.h"
#include "board/view/ports/PortStandIn.h"

// For the ports of moves, special pieces and the level's course.

struct HintingStandIn : PortStandIn<HintingPresentationHandler> {
    void Apply(const Hint&) override {}
    void Stop() override {}
};

struct ShufflingStandIn : PortStandIn<BoardShufflingPresentationHandler> {
    // The shuffle data isn't used, as it only tells the view what to move; the answer alone lets
    // the turn go on.
    void Shuffle(std::span<const ShuffleData>, Delegate<> onCompleted) override { Answer(onCompleted); }
};

struct ComboStandIn : PortStandIn<MatchingComboPresentationHandler> {
    void HandleCombo(int) override {}
};

struct GoalGatheringStandIn : PortStandIn<GoalTargetGatheringPresentationHandler> {
    void GatherOnDestruction(Tile& tile, Delegate<> onTileDestroyed) override {
        // An empty body wouldn't do here: the piece would stay on the board after the rules had
        // dropped it. The delegate goes along, so the utility has to answer it.
        PresentationDestructionUtility::Destroy(tile, onTileDestroyed);
    }
    // A cell has nobody waiting, so there is no delegate to pass.
    void GatherOnDestruction(Cell& cell) override { PresentationDestructionUtility::Destroy(cell); }
};

struct TouchStandIn : PortStandIn<LevelStoppingPresentationHandler> {
    void HandleEnablingTouch() override {}
    void HandleDisablingTouch() override {}
};

struct RainbowActivationStandIn : PortStandIn<RainbowActivationPresentationHandler> {
    // One answer for the whole activation, however many targets there are.
    void HandleSingleRainbowActivation(Rainbow&, Targets, Delegate<> onCompleted) override { Answer(onCompleted); }
    void HandleDoubleRainbowActivation(Rainbow&, float secondSeletctionDelay, Targets, Targets,
                                       Delegate<> onCompleted) override {
        // Keeps the delay between the two selections, so the rules see the same pause as with a
        // real view.
        AnswerAfter(secondSeletctionDelay, onCompleted);
    }
    void HandleTwoRainbowsMatchedActivation(Rainbow&, Rainbow&, Delegate<> onCompleted) override {
        Answer(onCompleted);
    }
    void HandleDoubleRainbowTwoWaveActivation(Rainbow&, Rainbow&, float secondWaveDelay, Delegate<> onFirstWaveExploded,
                                              Delegate<> onSecondWaveCharging,
                                              Delegate<> onSecondWaveExploded) override {
        // The three answers keep their order in time: with a `secondWaveDelay` of 0.8 the first
        // wave explodes without a delay, the second charges after 0.4 and explodes after 0.8.
        Answer(onFirstWaveExploded);
        AnswerAfter(secondWaveDelay / 2, onSecondWaveCharging);
        AnswerAfter(secondWaveDelay, onSecondWaveExploded);
    }
};

struct RainbowGenerationStandIn : PortStandIn<RainbowGenerationPresentationHandler> {
    void HandleEnergyFlow(ExplosiveTile&, Delegate<> onCompleted) override { Answer(onCompleted); }
    // Nothing is moved on the screen, but the rules place the new piece only after this answer.
    void MoveTo(const Type&, CellStack&, Delegate<> onPlacedAction) override { Answer(onPlacedAction); }
    void HandleCombo(Tile&, int) override {}
};

struct PowerUpStandIn : PortStandIn<PowerUpActivationPresentationHandler> {
    void HandleHammer(CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
    void HandleBroom(Squares horizontals, Squares verticals, Delegate<CellStack&> onCompletedOnStack,
                     Delegate<> onCompleted) override {
        // Each square of both lists gets its own answer, rows first: 9 horizontal and 9 vertical
        // squares make 18. A square that is in both lists is answered twice.
        for (const Squares& squares : {horizontals, verticals})
            for (Ptr<CellStack> square : squares)
                Answer(Delegate<>(*this, [onCompletedOnStack, square] { onCompletedOnStack(*square); }));
        // Asked for last, after the squares, so completion doesn't get ahead of them in the order
        // of requests.
        Answer(onCompleted);
    }
    void HandleHand(CellStack&, CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
};

struct BeachBallStandIn : PortStandIn<BeachBallActivationPresentationHandler> {
    void Activate(BeachBallMainTile&, Delegate<> onCompleted) override { Answer(onCompleted); }
};

struct LevelEndingStandIn : PortStandIn<LevelEndingPresentationHandler> {
    // Losing ends the level with no delegate, so nothing waits here, unlike in `HandleGamePreWin`.
    void HandleGameLost(Ptr<StopConditinon>) override {}
    void HandleGamePreWin(Delegate<> onCompleted) override { Answer(onCompleted); }
    void HandleGameWin(int) override {}
    void HandleRewardDoubling(int) override {}
};

struct FinalScoreStandIn : PortStandIn<FinalScorePresentationHandler> {
    void HandleScoreAddition(int, Tile&) override {}
};

struct WinSequenceStandIn : PortStandIn<WinSequencePresentationHandler> {
    // Without this answer the win sequence would never start placing its explosives.
    void HandleActivation(Delegate<> onReadyForActivation) override { Answer(onReadyForActivation); }
    void HandleSkipping() override {}
    void PlaceExplosives(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onPlaced,
                         Delegate<> onCompleted) override {
        // Each tile must be answered on its own, as the rules learn from `onPlaced` which one has
        // landed. With no tiles only `onCompleted` is answered.
        for (const TileToPlace& tile : tilesToPlace) Answer(onPlaced, tile);
        Answer(onCompleted);
    }
    void HandleFinishing() override {}
};

struct ExtraMoveStandIn : PortStandIn<ExtraMoveApplyingPresentationPort> {
    void PlayExtraMoveEffect(ExtraMove&) override {}
};

struct TilePlacerStandIn : PortStandIn<DefaultTilePlacerPresentationHandler> {
    void PlaceAll(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onEachTilePlaced,
                  Delegate<> onCompleted) override {
        // Same order as in `PlaceExplosives`: every tile first, then the end of the batch.
        for (const TileToPlace& tile : tilesToPlace) Answer(onEachTilePlaced, tile);
        Answer(onCompleted);
    }
    void PlaceSingle(Tile&, CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
};
