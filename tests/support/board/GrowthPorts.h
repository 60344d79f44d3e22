/*
 * Plays the view for pieces that climb, grow or spread, so that their systems can run without
 * animations. Calls that bring a delegate are answered after a fixed delay, which keeps the system
 * waiting as a real animation would. Calls without one are counted or ignored.
 */
#pragma once

#include <vector>

#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/mechanics/HoneyExpansionSystem.h"
#include "board/mechanics/IvyExpansionSystem.h"
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/mechanics/RootsDestructionSystem.h"
#include "board/mechanics/RootsGrowSystem.h"
#include "tests/support/board/AnswerQueue.h"

/* Answers once for each group and once for the whole move, all with the same delay. Two groups
   give three answers; an empty list gives just the last one. */
template <class Port>
struct ClimbAnswers : Answering<Port> {
    void Move(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override {
        for (const MovementGroup& group : groups)
            this->AnswerAfter(0.3f, Delegate<>(*this, [onMoveCompleted, group] { onMoveCompleted(group); }));
        this->AnswerAfter(0.3f, onCompleted);
    }
};

struct ButterflyAnswers : ClimbAnswers<ButterflyMovementPresentationHandler> {};

struct LadyBugAnswers : ClimbAnswers<LadyBugPresentationHandlerPort> {
    void MoveToBoard(const Type&, CellStack&, Delegate<> onPlacedAction) override {
        /* Counts requests, so the number rises before the placing is answered. */
        ++arrived;
        AnswerAfter(0.5f, onPlacedAction);
    }
    void RemoveLadyBugs(const std::vector<Ptr<LadyBug>>&, Delegate<> onRemoveCompleted) override {
        AnswerAfter(0.3f, onRemoveCompleted);
    }

    int arrived = 0;
};

struct IvyAnswers : Answering<IvyExpansionPresentationHandler> {
    void ShowBushGrowIn(CellStack&) override { ++bushes; }
    void ShowRootGrowIn(CellStack&) override { ++roots; }

    int bushes = 0;
    int roots = 0;
};

struct RootsGrowAnswers : Answering<RootsGrowPresentationHandler> {
    int grownHeads = 0;
    void HandleHeadGrowth(Roots&) override { ++grownHeads; }
    void HandleGrowth(RootsBody&, Delegate<> onCompleted) override { AnswerAfter(0.3f, onCompleted); }
};

struct RootsDestructionAnswers : Answering<RootsDestructionPresentationHandler> {
    void HandleHeadAnimation(Roots&) override {}
    void Destroy(RootsBody&, Delegate<> onCompleted) override { AnswerAfter(0.3f, onCompleted); }
};

struct HoneyAnswers : Answering<HoneyExpansionPresentationHandler> {
    void HandleGrowth(CellStack&, Delegate<> onCompleted) override { AnswerAfter(0.3f, onCompleted); }
};
