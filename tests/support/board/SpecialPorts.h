/*
 * Plays the view for rainbows, power-ups and beach balls. Most calls are answered without a delay,
 * but the double rainbow activations use the delays that the system passes in, so their timing
 * follows the rules under test and not a number chosen here.
 */
#pragma once

#include <vector>

#include "board/engine/BeachBallActivationSystem.h"
#include "board/engine/PowerUpActivationSystem.h"
#include "board/engine/RainbowActivationSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "tests/support/board/AnswerQueue.h"

struct RainbowActivationAnswers : Answering<RainbowActivationPresentationHandler> {
    void HandleSingleRainbowActivation(Rainbow&, Targets, Delegate<> onCompleted) override { Answer(onCompleted); }
    void HandleDoubleRainbowActivation(Rainbow&, float secondSeletctionDelay, Targets, Targets,
                                       Delegate<> onCompleted) override {
        /* Waits as long as the second selection does, because this call has a single answer for
           both. */
        AnswerAfter(secondSeletctionDelay, onCompleted);
    }
    void HandleTwoRainbowsMatchedActivation(Rainbow&, Rainbow&, Delegate<> onCompleted) override {
        Answer(onCompleted);
    }
    void HandleDoubleRainbowTwoWaveActivation(Rainbow&, Rainbow&, float secondWaveDelay, Delegate<> onFirstWaveExploded,
                                              Delegate<> onSecondWaveCharging,
                                              Delegate<> onSecondWaveExploded) override {
        /* Three answers keep the order of the waves. With a secondWaveDelay of 1.0, the first
           explosion has no delay, the charging comes at 0.5 and the second explosion at 1.0. */
        Answer(onFirstWaveExploded);
        AnswerAfter(secondWaveDelay / 2, onSecondWaveCharging);
        AnswerAfter(secondWaveDelay, onSecondWaveExploded);
    }
};

struct RainbowGenerationAnswers : Answering<RainbowGenerationPresentationHandler> {
    void HandleEnergyFlow(ExplosiveTile&, Delegate<> onCompleted) override { Answer(onCompleted); }
    void MoveTo(const Type&, CellStack&, Delegate<> onPlacedAction) override { Answer(onPlacedAction); }
    /* Keeps each number in order, unlike ComboAnswers, which remembers just the last one. */
    void HandleCombo(Tile&, int comboNumber) override { combos.push_back(comboNumber); }

    std::vector<int> combos;
};

struct PowerUpAnswers : Answering<PowerUpActivationPresentationHandler> {
    void HandleHammer(CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
    void HandleBroom(Squares horizontals, Squares verticals, Delegate<CellStack&> onCompletedOnStack,
                     Delegate<> onCompleted) override {
        /* Answers for each square of the horizontals, then of the verticals, and last for the
           whole sweep. Three and two squares give five square answers and one completion. A square
           that is in both lists is answered twice. */
        for (const Squares& squares : {horizontals, verticals})
            for (Ptr<CellStack> square : squares)
                Answer(Delegate<>(*this, [onCompletedOnStack, square] { onCompletedOnStack(*square); }));
        Answer(onCompleted);
    }
    void HandleHand(CellStack&, CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
};

struct BeachBallAnswers : Answering<BeachBallActivationPresentationHandler> {
    void Activate(BeachBallMainTile&, Delegate<> onCompleted) override { Answer(onCompleted); }
};
