/*
 * Plays the view for obstacles that are hit, opened, rotated, rolled up or moved. Notifications
 * are written to counters and lists that a test can compare afterwards. Calls that bring delegates
 * are answered too, some at once and some after a delay, so that the systems behind them can go
 * on.
 */
#pragma once

#include <vector>

#include "board/mechanics/BlanketSystem.h"
#include "board/mechanics/CompassRotationSystem.h"
#include "board/mechanics/HoseSystem.h"
#include "board/mechanics/MailboxSystem.h"
#include "board/mechanics/MoleSystem.h"
#include "board/mechanics/RockWithGemSystem.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "board/mechanics/StitchBoxSystem.h"
#include "board/mechanics/VaseSystem.h"
#include "tests/support/board/AnswerQueue.h"

struct VaseAnswers : Answering<VasePresentationHandler> {
    /* Keeps the colours in the order in which they were consumed, repeats included. */
    void OnFlowerConsumed(Vase&, VaseFlower& consumedFlower) override { flowers.push_back(consumedFlower.Color); }

    std::vector<TileColor> flowers;
};

struct RockWithGemAnswers : Answering<RockWithGemPresentationHandler> {
    void OnGemExtracted(RockWithGem&) override { ++gems; }

    int gems = 0;
};

struct MailboxAnswers : Answering<MailboxPresentationHandler> {
    void OnLockDamaged(Mailbox&, int newLockLevel) override { lockLevels.push_back(newLockLevel); }
    /* Counts opening and closing alike, since the new state is ignored. */
    void OnOpenStateChanged(Mailbox&, bool) override { ++toggles; }
    void OnLetterConsumed(Mailbox&, MailboxLetter&) override { ++letters; }

    std::vector<int> lockLevels;
    int toggles = 0;
    int letters = 0;
};

struct CompassAnswers : Answering<CompassPresentationPort> {
    void Rotate(const Compasses& allCompassBoard, Direction currentDirection) override {
        /* Holds the number from the latest rotation, while the list of directions grows with each
           call. */
        compassCount = allCompassBoard.size();
        directions.push_back(currentDirection);
    }

    std::size_t compassCount = 0;
    std::vector<Direction> directions;
};

struct StitchBoxAnswers : Answering<StitchBoxPresentationHandler> {
    /* The two delegates end different phases: the wait is answered without a delay, the animation
       0.3 later. A system can therefore go on before the box has finished its animation. */
    void Destroy(StitchBox&, Delegate<> onWaitingCompleted, Delegate<> onAnimationCompleted) override {
        Answer(onWaitingCompleted);
        AnswerAfter(0.3f, onAnimationCompleted);
    }
};

struct RocketBoxAnswers : Answering<RocketBoxActivationPresentationHandler> {
    /* Reports the box as depleted before its rockets land. With three targets, rockets grows by 3,
       one depletion answer is given without a delay, and three hits follow after 0.5. Without
       targets only the depletion is answered. */
    void Activate(RocketBox&, const std::vector<Ptr<CellStack>>& rocketTargets, Delegate<CellStack&> onTargetHit,
                  Delegate<> onRocketBoxDepleted) override {
        rockets += rocketTargets.size();
        Answer(onRocketBoxDepleted);
        for (Ptr<CellStack> target : rocketTargets)
            AnswerAfter(0.5f, Delegate<>(*this, [onTargetHit, target] { onTargetHit(*target); }));
    }

    std::size_t rockets = 0;
};

struct MoleAnswers : Answering<MolePresentationHandler> {
    void HandleMoleMoved(Mole&, CellStack&) override { ++moved; }
    void HandleMoleCaptured(Mole&, CellStack&) override { ++captured; }

    int moved = 0;
    int captured = 0;
};

struct HoseAnswers : Answering<HosePresentationHandler> {
    /* Rolling and turning go to separate lists, so a test can check each sequence by itself. Only
       rolling is answered; turning has no delegate. */
    void Roll(HoseHead&, Direction directionFromNextTile, Delegate<> onComplete) override {
        rolledFrom.push_back(directionFromNextTile);
        AnswerAfter(0.3f, onComplete);
    }
    void SetHoseHeadVisual(HoseHead&, Direction directionToNextTile) override {
        turnedTo.push_back(directionToNextTile);
    }
    void Destroy(HoseHead&, Delegate<> onComplete) override { AnswerAfter(0.3f, onComplete); }

    std::vector<Direction> rolledFrom;
    std::vector<Direction> turnedTo;
};

struct BlanketAnswers : Answering<BlanketPresentationHandler> {
    void PlayRopeHitAnimation(Blanket&, BlanketRopeDirection hitDirection, Delegate<> onCompleted) override {
        hitRopes.push_back(hitDirection);
        Answer(onCompleted);
    }
    void Destroy(const Rows& blankets, Delegate<> onAnimationCompleted) override {
        /* Keeps a copy of the latest rows, replacing those of an earlier call. */
        rows = blankets;
        AnswerAfter(0.3f, onAnimationCompleted);
    }

    std::vector<BlanketRopeDirection> hitRopes;
    Rows rows;
};
