/*
 * Plays the view for swaps, hints, shuffles and combos. Swaps and shuffles are answered without a
 * delay, while the hint is kept because HeadlessGame reads its next move from it.
 */
#pragma once

#include <optional>

#include "board/engine/BoardShufflingSystem.h"
#include "board/engine/HintingSystem.h"
#include "board/engine/MatchingComboSystem.h"
#include "board/engine/SwappingPresentationHandler.h"
#include "tests/support/board/AnswerQueue.h"

struct SwappingAnswers : Answering<SwappingPresentationHandler> {
    void HandleSwap(CellStack&, CellStack&, Delegate<> onComplete) override { Answer(onComplete); }
};

struct HintingAnswers : Answering<HintingPresentationHandler> {
    // Replaces a hint that is still shown, so Stop need not come in between.
    void Apply(const Hint& newHint) override { hint.emplace(newHint); }
    void Stop() override { hint.reset(); }

    std::optional<Hint> hint;  // the one that is shown
};

struct ShufflingAnswers : Answering<BoardShufflingPresentationHandler> {
    void Shuffle(std::span<const ShuffleData>, Delegate<> onCompleted) override {
        ++shuffles;
        Answer(onCompleted);
    }

    int shuffles = 0;
};

struct ComboAnswers : Answering<MatchingComboPresentationHandler> {
    // Overwrites the earlier number; no history is kept.
    void HandleCombo(int comboCount) override { combo = comboCount; }

    int combo = 0;  // of the last match
};
