#pragma once

#include "board/engine/DestructionSystem.h"
#include "board/engine/GoalTargetGatheringDestructionHandler.h"
#include "board/engine/LevelStoppingSystem.h"
#include "tests/support/board/AnswerQueue.h"

struct DestructionAnswers : Answering<DefaultDestructionPresentationHandler> {
    void Destroy(Tile&, Delegate<> onComplete) override { Answer(onComplete); }
    void Destroy(Cell&) override {}
    void Destroy(HitableCellAttachment&) override {}
};

struct GoalGatheringAnswers : Answering<GoalTargetGatheringPresentationHandler> {
    void GatherOnDestruction(Tile&, Delegate<> onTileDestroyed) override { Answer(onTileDestroyed); }
    void GatherOnDestruction(Cell&) override {}
};

struct TouchAnswers : Answering<LevelStoppingPresentationHandler> {
    void HandleEnablingTouch() override { isTouchEnabled = true; }
    void HandleDisablingTouch() override { isTouchEnabled = false; }

    bool isTouchEnabled = false;
};
