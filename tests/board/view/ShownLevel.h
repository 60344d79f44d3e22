/*
 * Runs a level with its board drawn but no HUD around it. Play creates the controller, places the
 * board's view, registers the ports found in that view and then has LevelClock add answering ports
 * for the rest. Only then is the level initialised, and the board is set up from it last. From
 * there LevelClock moves the rules on by one update per frame, while ShownLevel holds the memory,
 * factories and catalogue that the tests work with.
 */
#pragma once

#include <stdexcept>

#include "board/engine/PossibleMoves.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/PresentationDestructionUtility.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"
#include "tests/support/board/BoardFactories.h"
#include "tests/support/board/DrawnLevel.h"
#include "tests/support/board/Ports.h"

// Without a HUD there are no counters to fly to, so pieces that goals ask for are destroyed like all others.
struct GoalsOffScreen : Answering<GoalTargetGatheringPresentationHandler> {
    void GatherOnDestruction(Tile& tile, Delegate<> onTileDestroyed) override {
        PresentationDestructionUtility::Destroy(tile, onTileDestroyed);
    }
    void GatherOnDestruction(Cell& cell) override { PresentationDestructionUtility::Destroy(cell); }
};

// Updates a level in every frame, and answers the rules where the stage has no view.
class LevelClock : public Base {
  public:
    void Drive(GameplayController& newController) {
        controller = newController;
        AddPort(goals);
        // Registers each element of the tuple with its own static type, which AddPort needs as its
        // template argument.
        std::apply([this](auto&... port) { (AddPort(port), ...); }, others);
    }

  protected:
    void Update() override {
        answers.StartUpdate(Time::Delta());
        controller->Update(Time::Delta());
        answers.EndUpdate();
    }

  private:
    template <class Port>
    void AddPort(Port& port) {
        port.AnswerThrough(answers);
        controller->AddPresentationHandler(port);
    }

    Ptr<GameplayController> controller;
    AnswerQueue answers;
    GoalsOffScreen goals;
    Ports others;
};

// A running level that shows only its board.
class ShownLevel : LifeConsumer {
  public:
    ShownLevel() { ServiceLocator::Register(rainbowBalance); }

    void Play(const BoardConfig& level, Node& parent) {
        controller = memory.New<GameplayController>(memory, LevelRules());
        board = Template::Find("Moldes/board/Board")->Place<BoardPresenterNew>(parent).Get();
        for (const Ref<Base>& port : board->GetNode().FindNode("boardPorts")->FindAll<Base>())
            controller->AddPresentationHandler(*port);
        board->GetNode().AddScript<LevelClock>().Drive(*controller);
        // A refused level throws here, so Setup below sees only a level that Initialize accepted.
        // This object is passed as the life consumer and lets lives go uncounted.
        if (!GameplayInitializer().Initialize(*controller, level, *this))
            throw std::invalid_argument("The level " + level.name + " is refused");
        board->Setup(*controller);
    }
    bool IsWaitingForMove() const { return memory.activity.lockedTileStacks == 0; }

    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
    ItemCatalogue items;
    // The controller is created from this memory and must not be used after it.
    LevelMemory memory{1};
    Ptr<GameplayController> controller;
    Ref<BoardPresenterNew> board;

  private:
    void ConsumeLife() override {}
};
