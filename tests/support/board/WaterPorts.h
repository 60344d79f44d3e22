/*
 * Plays the view for pieces that throw things onto the board and for those that move on water.
 * Throwing handlers pass the number of their targets to one shared method, which answers for each
 * target and then for the whole throw. Swimmers are answered one by one, river cells all together.
 * The fixed delays keep the systems waiting for several frames.
 */
#pragma once

#include <vector>

#include "board/mechanics/BuoyantMovementSystem.h"
#include "board/mechanics/ChickenNestSystem.h"
#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/mechanics/GardenGenerationSystem.h"
#include "board/mechanics/IceMakerSystem.h"
#include "board/mechanics/LemonadeTraySystem.h"
#include "board/mechanics/RiverMovementSystem.h"
#include "tests/support/board/AnswerQueue.h"

// Pieces that throw something, and pieces that swim or drift on the water.

template <class Port>
struct ThrowAnswers : Answering<Port> {
    // Tells the caller the index of each target, not the target itself, so the indices must match
    // the order of its list. For a count of 3 it answers with 0, 1 and 2 and then completes, all
    // after 0.5. A count of 0 still completes, so the system is not left waiting.
    void Throw(std::size_t count, const Delegate<int>& onTargetReached, const Delegate<>& onCompleted) {
        pieces += count;
        // Here and below, the name needs "this->" because the base class depends on the template
        // parameter.
        for (std::size_t i = 0; i < count; ++i) this->AnswerAfter(0.5f, onTargetReached, static_cast<int>(i));
        this->AnswerAfter(0.5f, onCompleted);
    }

    // Adds up over all throws and is raised when a throw starts, not when it lands.
    std::size_t pieces = 0;
};

struct LemonadeTrayAnswers : Answering<LemonadeTrayPresentationHandlerPort> {
    // The target is reached 0.1 before the whole action completes, so the two answers come in that
    // order.
    void StartPoping(LemonadeTray&, CellStack&, Delegate<> onTargetReached, Delegate<> onComplete) override {
        AnswerAfter(0.5f, onTargetReached);
        AnswerAfter(0.6f, onComplete);
    }
    void LoseLemonade(LemonadeTray&) override { ++lost; }
    void StartRemoving(LemonadeTray&, Delegate<> onRemoveCompleted) override { AnswerAfter(0.3f, onRemoveCompleted); }

    int lost = 0;
};

struct IceMakerAnswers : ThrowAnswers<IceMakerPresentationHandler> {
    void StartPoping(IceMakerMainTile&, const std::vector<Ptr<CellStack>>& targets, Delegate<int> onTargetReached,
                     Delegate<> onCompleted) override {
        Throw(targets.size(), onTargetReached, onCompleted);
    }
    void StartRemoving(IceMakerMainTile&, Delegate<> onRemoveCompleted) override {
        AnswerAfter(0.3f, onRemoveCompleted);
    }
};

struct GardenAnswers : ThrowAnswers<GardenGenerationPresentationHandler> {
    void PlaceGeneratedTiles(CellStack&, const std::vector<Ptr<CellStack>>& targets, Delegate<int> onTargetReached,
                             Delegate<> onCompleted) override {
        Throw(targets.size(), onTargetReached, onCompleted);
    }
};

struct ChickenNestAnswers : ThrowAnswers<ChickenNestPresentationHandler> {
    void PlaceGeneratedTilesIn(CellStack&, const std::vector<Ptr<CellStack>>& targets, Delegate<int> onTargetReached,
                               Delegate<> onCompleted) override {
        Throw(targets.size(), onTargetReached, onCompleted);
    }
    // Has no delegate, so there is nothing to answer.
    void StartRemoving(ChickenNest&) override {}
};

struct DuckAnswers : ThrowAnswers<DuckDestructionPresentationHandler> {
    void PlaceGeneratedTilesIn(Duck&, CellStack&, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override {
        Throw(targets.size(), onTargetReached, onCompleted);
    }
    void StartRemoving(Duck&) override {}
};

// Answers for each movement separately and has no answer for the whole list. Four movements give
// four answers after 0.4, and an empty list gives none.
template <class Port, class Swimmer>
struct SwimAnswers : Answering<Port> {
    void Move(const std::vector<SwimmingData<Swimmer>>& movements,
              Delegate<const SwimmingData<Swimmer>&> onCompleted) override {
        for (const SwimmingData<Swimmer>& movement : movements)
            this->AnswerAfter(0.4f, Delegate<>(*this, [onCompleted, movement] { onCompleted(movement); }));
    }
};
struct DuckMovementAnswers : SwimAnswers<DuckMovementPresentationHandler, Duck> {};
struct BuoyantAnswers : SwimAnswers<BuoyantMovementPort, Buoyant> {};

struct RiverAnswers : Answering<RiverMovementPresentationHandler> {
    // One answer covers the whole list of cells, even an empty one.
    void MoveRiverCells(const std::vector<Ptr<RiverCell>>&, Delegate<> onCompleted) override {
        AnswerAfter(0.4f, onCompleted);
    }
};
