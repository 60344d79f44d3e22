/*
 * Answers the rules through the end of a level, from the win or loss to the last placed tiles.
 * Requests with a delegate go to the AnswerQueue with no added delay: one made during update 7 is
 * answered at the end of update 8. The others return at once, and some leave a result to read.
 */
#pragma once

#include <optional>

#include "board/engine/ExtraMoveApplyingSystem.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelWinSequenceSystem.h"
#include "tests/support/board/AnswerQueue.h"

struct LevelEndingAnswers : Answering<LevelEndingPresentationHandler> {
    void HandleGameLost(Ptr<StopConditinon> cause) override { losingCause = cause; }
    void HandleGamePreWin(Delegate<> onCompleted) override { Answer(onCompleted); }
    void HandleGameWin(int score) override { finalScore = score; }
    /* Needs HandleGameWin first, as finalScore has no value until then. A win with 300 and an
       addition of 300 leave 600. */
    void HandleRewardDoubling(int addedScore) override { finalScore = *finalScore + addedScore; }

    std::optional<Ptr<StopConditinon>> losingCause;
    std::optional<int> finalScore;
};

struct FinalScoreAnswers : Answering<FinalScorePresentationHandler> {
    void HandleScoreAddition(int number, Tile&) override { shownScore += number; }

    int shownScore = 0;
};

struct WinSequenceAnswers : Answering<WinSequencePresentationHandler> {
    void HandleActivation(Delegate<> onReadyForActivation) override { Answer(onReadyForActivation); }
    void HandleSkipping() override {}
    void PlaceExplosives(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onPlaced,
                         Delegate<> onCompleted) override {
        /* Answers of equal delay come in the order they were queued, so onCompleted follows the
           last tile, or comes alone if there are none. Each answer keeps its own copy of the tile,
           so the span may end with this call. */
        for (const TileToPlace& tile : tilesToPlace) Answer(onPlaced, tile);
        Answer(onCompleted);
    }
    void HandleFinishing() override {}
};

struct ExtraMoveAnswers : Answering<ExtraMoveApplyingPresentationPort> {
    void PlayExtraMoveEffect(ExtraMove&) override {}
};

struct TilePlacerAnswers : Answering<DefaultTilePlacerPresentationHandler> {
    void PlaceAll(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onEachTilePlaced,
                  Delegate<> onCompleted) override {
        for (const TileToPlace& tile : tilesToPlace) Answer(onEachTilePlaced, tile);
        Answer(onCompleted);
    }
    void PlaceSingle(Tile&, CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
};
