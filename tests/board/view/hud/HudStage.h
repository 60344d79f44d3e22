#pragma once

#include <memory>
#include <string>

#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/hud/RegisterHudTypes.h"
#include "tests/support/board/BoardFactories.h"
#include "tests/support/board/DrawnLevel.h"
#include "tests/support/board/Ports.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/ui/UiStage.h"

// A level that runs behind its HUD, without a board to be seen. What the rules ask the board's view is answered between
// frames.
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
    }

    void Play(int levelIndex = 0) {
        hud = Open<LevelStatePresentationController>("Moldes/hud/LevelHud").Get();
        controller = memory.New<GameplayController>(memory, LevelRules());
        std::apply([this](auto&... port) { (AddPort(port), ...); }, answering);
        GameplayInitializer().Initialize(*controller, level, *this);
        hud->Setup(*controller, levelIndex);
        Step();
    }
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

    AnswerQueue answers;
    Ports answering;
};
