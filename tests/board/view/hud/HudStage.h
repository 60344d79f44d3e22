#pragma once

#include <memory>
#include <string>

#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/hud/PowerUpContainer.h"
#include "board/view/hud/RegisterHudTypes.h"
#include "tests/support/board/BoardFactories.h"
#include "tests/support/board/DrawnLevel.h"
#include "tests/support/board/Ports.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/ui/UiStage.h"

// What stands for the view of a square, a stack of tiles or a tile.
struct PieceView : Base, Component {};

// A level that runs behind its HUD, with a board that is only drawn. What the rules ask the board's view is answered
// between frames.
//
//     HudStage stage;
//     stage.level.levelConfig.maxMove = 5;
//     stage.Play();
//     EXPECT_EQ(stage.TextOf("remainMoveText"), "5");
class HudStage : public UiStage, LifeConsumer {
  public:
    explicit HudStage(Show show = Show::Nothing, std::string_view drawing = "..... ..... ..... ..... .....")
        : UiStage(show), level(items, drawing) {
        RegisterHudTypes(Types::All());
        for (Service* service : std::initializer_list<Service*>{&rainbowBalance, &doubleRainbow})
            ServiceLocator::Register(*service);
        level.levelConfig.maxMove = 20;
        level.levelConfig.goals = {Goal("Tiles.ColoredBead", 99, TileColor::Red)};
    }

    static GoalInfo Goal(std::string_view kind, int amount, TileColor color = TileColor::None) {
        GoalInfo goal;
        goal.goalType = "Zoror3.Game.Gameplay." + std::string(kind);
        goal.color = color;
        goal.goalAmount = amount;
        return goal;
    }

    void Play(int levelIndex = 0) {
        hud = Open<LevelStatePresentationController>("Moldes/hud/LevelHud").Get();
        controller = memory.New<GameplayController>(memory, LevelRules());
        std::apply([this](auto&... port) { (AddPort(port), ...); }, answering);
        GameplayInitializer().Initialize(*controller, level, *this);
        DrawBoard();
        hud->Setup(*controller, levelIndex);
        Scenes::Find<PowerUpContainer>()->Setup(*controller);
        Step();
    }
    CellStack& At(IntVector2 position) { return *controller->GetGameBoard().GetCellStackBoard()[position]; }
    // The level and the screen go on together.
    void Frames(int count) {
        for (int frame = 0; frame < count; ++frame) {
            answers.StartUpdate(1 / 60.f);
            controller->Update(1 / 60.f);
            answers.EndUpdate();
            Step();
        }
    }

    std::string TextOf(std::string_view name) { return TextOf(*Scenes::FindNode(name)); }
    static std::string TextOf(const Node& node) { return node.Get<Text>()->GetText(); }

    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
    DoubleRainbowManager doubleRainbow{{}, [] { return 0; }};
    TestPlayer player;
    LevelMemory memory{1};
    ItemCatalogue items;
    DrawnLevel level;
    Ptr<GameplayController> controller;
    Ref<LevelStatePresentationController> hud;

  private:
    template <class Port>
    void AddPort(Port& port) {
        port.AnswerThrough(answers);
        controller->AddPresentationHandler(port);
    }
    void ConsumeLife() override {}
    void DrawBoard() {
        Node& board = Root().AddChild("board");
        board.SetIndex(1);
        const CellStackBoard& squares = controller->GetGameBoard().GetCellStackBoard();
        for (CellStack& square : controller->GetGameBoard().leftToRightTopDownCellStackArray) {
            const Vector3 place{square.Position().x * 64 - 32 * (squares.Width() - 1.f),
                                32 * (squares.Height() - 1.f) - square.Position().y * 64, 0};
            Draw(square, board, place, "board/floor-light");
            if (!square.HasTileStack() || square.CurrentTileStack()->IsDepleted()) continue;
            Tile& tile = square.CurrentTileStack()->Top();
            Draw(*square.CurrentTileStack(), board, place, "");
            Draw(tile, board, place, SpriteOf(tile));
        }
    }
    void Draw(BasicEntity& piece, Node& board, Vector3 place, const std::string& sprite) {
        Node& node = board.AddChild("piece");
        node.SetPosition(place);
        piece.AddComponent(node.AddScript<PieceView>());
        if (sprite.empty()) return;
        node.AddScript<Image>().SetSprite(sprite);
        node.Get<Image>()->SetNativeSize();
    }
    static std::string SpriteOf(const Tile& tile) {
        const auto color = tile.componentCache.colorComponent;
        if (!color) return "board/rocket";
        std::string name(NameOf(color->color));
        name[0] = static_cast<char>(std::tolower(name[0]));
        return "board/bead-" + name;
    }

    AnswerQueue answers;
    Ports answering;
};
