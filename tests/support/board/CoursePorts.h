#pragma once

#include "board/engine/ExtraMoveApplyingSystem.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelWinSequenceSystem.h"
#include "board/engine/TilePlacerPresentationHandler.h"
#include "tests/support/board/AnswerQueue.h"

struct TilePlacerAnswers : Answering<DefaultTilePlacerPresentationHandler> {
    void PlaceAll(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onEachTilePlaced,
                  Delegate<> onCompleted) override {
        for (const TileToPlace& tile : tilesToPlace) Answer(onEachTilePlaced, tile);
        Answer(onCompleted);
    }
    void PlaceSingle(Tile&, CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
};

struct WinSequenceAnswers : Answering<WinSequencePresentationHandler> {
    void HandleActivation(Delegate<> onReadyForActivation) override { Answer(onReadyForActivation); }
    void HandleSkipping() override {}
    void PlaceExplosives(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onPlaced,
                         Delegate<> onCompleted) override {
        for (const TileToPlace& tile : tilesToPlace) Answer(onPlaced, tile);
        Answer(onCompleted);
    }
    void HandleFinishing() override {}
};

struct LevelEndingAnswers : Answering<LevelEndingPresentationHandler> {
    void HandleGameLost(Ptr<StopConditinon>) override {}
    void HandleGamePreWin(Delegate<> onCompleted) override { Answer(onCompleted); }
    void HandleGameWin(int) override {}
    void HandleRewardDoubling(int) override {}
};

struct ScoreAnswers : Answering<FinalScorePresentationHandler> {
    void HandleScoreAddition(int, Tile&) override {}
};

struct ExtraMoveAnswers : Answering<ExtraMoveApplyingPresentationPort> {
    void PlayExtraMoveEffect(ExtraMove&) override {}
};
