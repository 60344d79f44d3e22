/*
 * Puts a playable level and its HUD on a UI stage. The constructor registers services and fills in
 * a default level, which a test may change before it calls Play. Play opens the two views, builds
 * the controller, connects both sides and steps two frames. The controller, board and hud pointers
 * are empty until then, so At and Drawing need Play first.
 */
#pragma once

#include <string>

#include "board/engine/DoubleRainbowManager.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/hud/PowerUpContainer.h"
#include "tests/board/view/ShownLevel.h"
#include "tests/support/board/BoardDrawing.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/ui/UiStage.h"

// A level with its HUD:
//
//     HudStage stage;
//     stage.level.levelConfig.maxMove = 5;
//     stage.Play();
//     EXPECT_EQ(stage.TextOf("remainMoveText"), "5");
class HudStage : public UiStage, LifeConsumer {
  public:
    explicit HudStage(Show show = Show::Nothing, std::string_view drawing = "..... ..... ..... ..... .....")
        : UiStage(show), level(items, drawing) {
        for (Service* service : std::initializer_list<Service*>{&rainbowBalance, &doubleRainbow})
            ServiceLocator::Register(*service);
        // Defaults that a test may overwrite before Play. Pushing another goal keeps the bead goal
        // in front of it.
        level.levelConfig.maxMove = 20;
        level.levelConfig.goals = {Goal("Tiles.ColoredBead", 99, TileColor::Red)};
    }

    static GoalInfo Goal(std::string_view kind, int amount, TileColor color = TileColor::None) {
        GoalInfo goal;
        // "Tiles.Ice" becomes "Zoror3.Game.Gameplay.Tiles.Ice".
        goal.goalType = "Zoror3.Game.Gameplay." + std::string(kind);
        goal.color = color;
        goal.goalAmount = amount;
        return goal;
    }

    // levelIndex counts from zero: 11 is shown as level 12.
    void Play(int levelIndex = 0) {
        board = Open<BoardPresenterNew>("Moldes/board/Board").Get();
        hud = Open<LevelStatePresentationController>("Moldes/hud/LevelHud").Get();
        controller = memory.New<GameplayController>(memory, LevelRules());
        // Handlers are collected from the open scene, so both views have to be open before this
        // loop and the controller initialized after it.
        for (const Ref<PresentationHandler>& port : Root().FindAll<PresentationHandler>())
            controller->AddPresentationHandler(*port);
        board->GetNode().AddScript<LevelClock>().Drive(*controller);
        ASSERT_TRUE(GameplayInitializer().Initialize(*controller, level, *this));
        board->Setup(*controller);
        hud->Setup(*controller, levelIndex);
        Scenes::Find<PowerUpContainer>()->Setup(*controller);
        Step(2);
    }

    CellStack& At(IntVector2 square) { return *controller->GetGameBoard().GetCellStackBoard()[square]; }
    std::string Drawing() const { return BoardDrawing::Write(controller->GetGameBoard()); }
    std::string TextOf(std::string_view name) { return TextOf(*Scenes::FindNode(name)); }
    static std::string TextOf(const Node& node) { return node.Get<Text>()->GetText(); }

    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
    DoubleRainbowManager doubleRainbow{{}, {}};
    TestPlayer player;
    LevelMemory memory{1};
    ItemCatalogue items;
    // Declared after items, which its constructor receives.
    DrawnLevel level;
    Ptr<GameplayController> controller;
    Ref<BoardPresenterNew> board;
    Ref<LevelStatePresentationController> hud;

  private:
    void ConsumeLife() override {}
};
