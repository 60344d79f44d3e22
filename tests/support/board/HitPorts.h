/*
 * Plays the view for hits, destruction, goal gathering and the touch lock. Calls with a delegate
 * are answered without a delay of their own, so hits cost a game no animation time. The counters
 * and the touch flag tell a test what the view was told.
 */
#pragma once

#include <vector>

#include "board/engine/DestructionSystem.h"
#include "board/engine/GoalTargetGatheringDestructionHandler.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "tests/support/board/AnswerQueue.h"

struct TileHitAnswers : Answering<TileStackHitPresentationHandler> {
    void ExecuteEffectOn(Tile&, Delegate<> onCompleted) override { Answer(onCompleted); }
};
struct CellHitAnswers : Answering<CellStackHitPresentationHandler> {
    void ExecuteEffectOn(CellStack&) override {}
};
struct AttachmentHitAnswers : Answering<CellAttachmentHitPresentationHandler> {
    void ExecuteEffectOn(HitableCellAttachment&) override {}
};

struct DestructionAnswers : Answering<DefaultDestructionPresentationHandler> {
    /* Counts before it answers, so code that runs in the answer already sees the new number. */
    void Destroy(Tile& tile, Delegate<> onComplete) override {
        ++destroyed;
        Answer(onComplete);
    }
    void Destroy(Cell&) override { ++destroyed; }
    void Destroy(HitableCellAttachment&) override { ++destroyed; }

    /* Tiles, cells and attachments share this one counter. */
    int destroyed = 0;
};
struct GoalGatheringAnswers : Answering<GoalTargetGatheringPresentationHandler> {
    void GatherOnDestruction(Tile&, Delegate<> onTileDestroyed) override {
        ++gathered;
        Answer(onTileDestroyed);
    }
    void GatherOnDestruction(Cell&) override { ++gathered; }

    int gathered = 0;
};

struct TouchAnswers : Answering<LevelStoppingPresentationHandler> {
    void HandleEnablingTouch() override { isTouchEnabled = true; }
    void HandleDisablingTouch() override { isTouchEnabled = false; }

    /* Starts as false, so HeadlessGame does not report a player's turn until touch has been
       enabled once. */
    bool isTouchEnabled = false;
};
