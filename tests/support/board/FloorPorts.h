/*
 * Answers the rules for mechanics such as vacuum cleaners, table cloths, cats and rabbits, with
 * delays in place of animations. A request queues all its answers at once, and the AnswerQueue
 * gives them in later updates, by their delays. Delegates that take an argument are mostly wrapped
 * in a lambda that binds it when the request is made. What is bound by reference has to live until
 * the answer comes.
 */
#pragma once

#include <vector>

#include "board/mechanics/ArtifactWithRocketActivationSystem.h"
#include "board/mechanics/CatColoredBeadTargetGatheringDestructionHandler.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/mechanics/GrassSackOpeningSystem.h"
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"
#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "board/mechanics/VacuumCleanerTargetGatheringDestructionHandler.h"
#include "tests/support/board/AnswerQueue.h"

struct VacuumingAnswers : Answering<VacuumCleanerTargetGatheringPresentationHandler> {
    void Gather(Tile&, VacuumCleaner&, Delegate<> onDetached, Delegate<> onGathered) override {
        /* The tile is reported as detached in the next full update, and as gathered only half a
           second after the request. */
        Answer(onDetached);
        AnswerAfter(0.5f, onGathered);
    }
};

struct VacuumCleanerAnswers : Answering<VacuumCleanerActivationPresentationHandler> {
    void Activate(VacuumCleaner&, const std::vector<Ptr<CellStack>>& path, Delegate<CellStack&> onCellStackReached,
                  Delegate<> onCompleted) override {
        float seconds = 0;
        /* The squares are reached one after another, 0.1 seconds apart: a path of three answers
           after 0.1, 0.2 and 0.3 seconds and completes after 0.4. An empty path completes after
           0.1. */
        for (Ptr<CellStack> cellStack : path)
            AnswerAfter(seconds += 0.1f,
                        Delegate<>(*this, [onCellStackReached, cellStack] { onCellStackReached(*cellStack); }));
        AnswerAfter(seconds + 0.1f, onCompleted);
    }
};

struct TableClothAnswers : Answering<TableClothTargetGatheringPresentationHandler> {
    void Gather(Tile&, TableClothMainTile&, TableClothTargetHandler&, Delegate<> onDetached,
                Delegate<> onGathered) override {
        /* Both answers come at the end of the same update, and detaching comes first because it is
           queued first. */
        Answer(onDetached);
        Answer(onGathered);
    }
    void Gather(Cell&, TableClothMainTile&, TableClothTargetHandler&, Delegate<> onGathered) override {
        Answer(onGathered);
    }
};

struct TableClothRemovingAnswers : Answering<TableClothRemovingSystemPort> {
    void Remove(TableClothMainTile&, Delegate<> onCompleted) override { AnswerAfter(0.5f, onCompleted); }
};

struct ArtifactRocketAnswers : Answering<ArtifactWithRocketActivationPort> {
    void HandleRocketActivationTo(ArtifactWithRocketMainCell&, const std::vector<Ptr<CellStack>>& targets,
                                  Delegate<CellStack&> onTargetHit) override {
        /* Adds up over all calls, while the hits of one call share a delay and come in the order
           of the targets. */
        rockets += targets.size();
        for (Ptr<CellStack> target : targets)
            AnswerAfter(0.5f, Delegate<>(*this, [onTargetHit, target] { onTargetHit(*target); }));
    }

    std::size_t rockets = 0;
};

struct GrassSackAnswers : Answering<GrassSackOpeningPort> {
    void ProcessGrassCreatingIn(CellStack& cellStack, int distance, Delegate<CellStack&> onCompleted) override {
        /* Grass spreads outwards with the distance: a square at distance 3 answers after 0.3
           seconds, one at distance 0 in the next full update. */
        AnswerAfter(0.1f * static_cast<float>(distance),
                    Delegate<>(*this, [onCompleted, &cellStack] { onCompleted(cellStack); }));
    }
    void ProcessArtifactOpening(ArtifactMainCell& artifact, Delegate<ArtifactMainCell&> onCompleted) override {
        AnswerAfter(1, Delegate<>(*this, [onCompleted, &artifact] { onCompleted(artifact); }));
    }
};

struct CatAnswers : Answering<CatManagementSystemPort> {
    void SwapCat(Cat&, CellStack&, Delegate<> onComplete) override { AnswerAfter(0.3f, onComplete); }
    void Hit(Cat&, CellStack&, Delegate<> onHit, Delegate<> onComplete) override {
        /* Both delays count from the request, so completion comes 0.2 seconds after the hit, not
           0.4. */
        AnswerAfter(0.2f, onHit);
        AnswerAfter(0.4f, onComplete);
    }
    void MoveCatToFood(Cat&, CatFood&, Delegate<> onComplete) override { AnswerAfter(0.3f, onComplete); }
};

struct CatBeadAnswers : Answering<CatColoredBeadTargetGatheringPresentationHandler> {
    void Gather(Tile&, Cat&, Delegate<> onDetached, Delegate<> onGathered) override {
        Answer(onDetached);
        AnswerAfter(0.3f, onGathered);
    }
};

struct RabbitDestructionAnswers : Answering<RabbitDestructionPresentaionHandler> {
    void Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) override {
        /* The rabbit is held by reference and handed back after the delay, so it must not be freed
           before onComplete runs. */
        AnswerAfter(0.3f, Delegate<>(*this, [onComplete, &rabbit] { onComplete(rabbit); }));
    }
};

struct RabbitMovementAnswers : Answering<RabbitMovementPresentationHandler> {
    void Move(const std::vector<RabbitMovementData>& movementsData,
              Delegate<const RabbitMovementData&> onCompleted) override {
        /* Each movement completes on its own, all after the same delay. The lambda copies the
           movement, so the vector may be gone by then. */
        for (const RabbitMovementData& movement : movementsData)
            AnswerAfter(0.3f, Delegate<>(*this, [onCompleted, movement] { onCompleted(movement); }));
    }
};

struct RabbitHintAnswers : Answering<RabbitHintPresentationHandler> {
    /* A hint has nothing to wait for, so it is only counted. */
    void Bounce(HedgeCell&) override { ++bounces; }

    int bounces = 0;
};
