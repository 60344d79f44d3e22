#pragma once

#include <stdexcept>

#include "board/engine/PossibleMoves.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/RegisterBoardViewTypes.h"
#include "board/view/ports/PortStandIns.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"
#include "tests/support/board/BoardFactories.h"
#include "tests/support/board/DrawnLevel.h"

// Keeps a level going, frame by frame.
class LevelClock : public Base {
  public:
    Ptr<GameplayController> controller;

  protected:
    void Update() override { controller->Update(Time::Delta()); }
};

// A level that runs on its board, with nothing around it.
class ShownLevel : LifeConsumer {
  public:
    ShownLevel() {
        RegisterBoardViewTypes(Types::All());
        ServiceLocator::Register(rainbowBalance);
    }

    void Play(const BoardConfig& level, Node& parent) {
        controller = memory.New<GameplayController>(memory, LevelRules());
        board = Template::Find("Moldes/board/Board")->Place<BoardPresenterNew>(parent).Get();
        for (const Ref<Base>& port : board->GetNode().FindNode("boardPorts")->FindAll<Base>())
            controller->AddPresentationHandler(*port);
        board->GetNode().Find<PortStandIns>()->AddTo(*controller);
        if (!GameplayInitializer().Initialize(*controller, level, *this))
            throw std::invalid_argument("The level " + level.name + " is refused");
        board->Setup(*controller);
        board->GetNode().AddScript<LevelClock>().controller = controller;
    }
    bool IsWaitingForMove() const { return memory.activity.lockedTileStacks == 0; }

    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
    ItemCatalogue items;
    LevelMemory memory{1};
    Ptr<GameplayController> controller;
    Ref<BoardPresenterNew> board;

  private:
    void ConsumeLife() override {}
};
