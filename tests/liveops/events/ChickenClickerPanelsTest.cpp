#include <gmock/gmock.h>

#include "liveops/events/chickenclicker/lobby/State_ChickenClickerLobby.h"
#include "tests/liveops/events/FarmStage.h"

namespace {

using namespace ChickenClicker;
using namespace std::chrono_literals;

struct FarmPanelsTest : testing::Test {
    FarmPanelsTest() { store.SetInt("ChickenClicker_9_r1_intro_isShowed", 1); }

    static void OpenLobby(FarmStage& stage) {
        stage.Tap("chickenClickerButton");
        ASSERT_TRUE(stage.RunUntil([&stage] { return bool(stage.Farm().Lobby().Shown()); }, 3));
        stage.Run(0.6f);
    }

    // The first of that name below a node.
    static void Tap(FarmStage& stage, std::string_view below, std::string_view name) {
        const Ref<Node> node = *Scenes::FindNode(below)->FindNode(name);
        node->SetName("touched");
        stage.Tap("touched");
        if (node) node->SetName(name);
    }

    MemoryStore store;
};

TEST_F(FarmPanelsTest, LookGoodInBothLanguages) {
    FarmStage stage(store, Stage::Show::Pictures, LocalFarm());
    OpenLobby(stage);
    const auto save = [&stage](const std::string& name, std::string_view button = "", std::string_view below = "") {
        for (const char* language : {"en", "fa"}) {
            stage.localization.SetCurrentLanguageCode(language);
            stage.Main().Evaluate();
            if (!button.empty()) below.empty() ? stage.Tap(button) : Tap(stage, below, button);
            for (int steps = 0; steps < 5; ++steps) stage.GetRuntime().Step(0.1f);
            stage.SavePicture("farm-" + name + "-" + language);
            if (!button.empty()) stage.manager->ClosePopup(true);
            stage.Step();
        }
    };
    save("daily-rewards");
    stage.manager->ClosePopup(true);
    stage.Own(123456, 42);
    stage.Tap("mine");
    save("mine");
    save("farm", "priceButton", "rows");
    stage.Buy("nest");
    stage.Buy("field");
    save("mine-found");
    save("cards", "claimButton");
    stage.TakeCard("truck");
    stage.Tap("tab4");
    save("mine-hidden");
    stage.Tap("tab3");
    save("mine-locked");
    stage.Tap("claimButton");
    stage.Run(0.5f);
    stage.SavePicture("farm-cards-locked");
    stage.manager->ClosePopup(true);
    stage.Tap("earn");
    save("earn");
    stage.Drag({600, 400}, {0, 200});
    save("earn-end");
    save("code", "prizeCode");
}

}  // namespace
