#pragma once

#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/RegisterBoardViewTypes.h"
#include "board/view/ports/PortStandIns.h"
#include "runtime/scene/Time.h"
#include "tests/support/board/BoardDrawing.h"
#include "tests/support/board/BoardFactories.h"
#include "tests/support/board/DrawnLevel.h"
#include "tests/ui/UiStage.h"

// Keeps a level going, frame by frame.
class LevelClock : public Base {
  public:
    Ptr<GameplayController> controller;

  protected:
    void Update() override { controller->Update(Time::Delta()); }
};

// A level on the screen, without anything around the board.
//
//     PlayedLevel game("RRG.. ..R..");
//     game.Touch({0, 0});
class PlayedLevel : public UiStage, LifeConsumer {
  public:
    explicit PlayedLevel(Show show = Show::Nothing) : UiStage(show) {
        RegisterBoardViewTypes(Types::All());
        ServiceLocator::Register(rainbowBalance);
    }

    void Play(const BoardConfig& level) {
        controller = memory.New<GameplayController>(memory, LevelRules());
        board = Open<BoardPresenterNew>("Moldes/board/Board").Get();
        for (const Ref<PresentationHandler>& port : board->GetNode().FindAll<PresentationHandler>())
            controller->AddPresentationHandler(*port);
        board->GetNode().Find<PortStandIns>()->AddTo(*controller);
        ASSERT_TRUE(GameplayInitializer().Initialize(*controller, level, *this));
        board->Setup(*controller);
        board->GetNode().AddScript<LevelClock>().controller = controller;
        Step(2);
    }

    CellStack& At(IntVector2 square) const { return *controller->GetGameBoard().GetCellStackBoard()[square]; }
    std::string Drawing() const { return BoardDrawing::Write(controller->GetGameBoard()); }

    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
    LevelMemory memory{1};
    ItemCatalogue items;
    Ptr<GameplayController> controller;
    Ref<BoardPresenterNew> board;

  private:
    void ConsumeLife() override {}
};
