#include <fstream>
#include <gmock/gmock.h>

#include "liveops/events/chickenclicker/lobby/State_ChickenClickerLobby.h"
#include "tests/liveops/events/FarmStage.h"

namespace {

using namespace ChickenClicker;
using namespace std::chrono_literals;

// The farm that comes round without a server, in its first week.
std::string LocalFarm() {
    std::ifstream file("assets/liveops/local/ChickenClicker.json");
    std::string week(std::istreambuf_iterator<char>(file), {});
    week = week.substr(week.find("\"metaData\": {") + 13);
    return fmt::format(
        R"({{"id": "9", "eventRepetitionUuId": "r1", "startTime": {0}, "endTime": {1}, "originTime": {0}, {2})",
        Midnight, Midnight + 7 * 24 * 3600, week.substr(0, week.rfind('}')));
}

struct FarmLobbyTest : testing::Test {
    void OpenLobby(FarmStage& stage) {
        stage.Tap("chickenClickerButton");
        ASSERT_TRUE(stage.RunUntil([&stage] { return bool(stage.Farm().Lobby().Shown()); }, 3));
        stage.Run(0.6f);
    }
    MemoryStore store;
};

TEST_F(FarmLobbyTest, LooksGoodInBothLanguages) {
    FarmStage stage(store, Stage::Show::Pictures, LocalFarm());
    stage.SavePicture("farm-intro");
    for (const char* sku : {"farm_wheat_small", "farm_wheat_medium", "farm_wheat_large"})
        stage.market.prices.emplace(sku, Money(Decimal(199, 2), "USD"));
    stage.shop.QueryPrices({}, {});
    stage.Farm().Shop().Packages().at(1)->eggs = 1'500'000;
    stage.OpenMainMenu();
    stage.Own(123456, 42);
    stage.Main().Stored().winStreak.Set(4);
    OpenLobby(stage);
    const auto save = [&stage](const std::string& name, std::string_view button) {
        for (const char* language : {"en", "fa"}) {
            stage.localization.SetCurrentLanguageCode(language);
            stage.Main().Evaluate();
            if (!button.empty()) stage.Tap(button);
            for (int steps = 0; steps < 5; ++steps) stage.GetRuntime().Step(0.1f);
            stage.SavePicture("farm-" + name + "-" + language);
            if (!button.empty()) stage.manager->ClosePopup(true);
            stage.Step();
        }
    };
    save("shop", "wheats");
    save("tap-info", "tapInfoButton");
    stage.Tap("tapButton");
    save("lobby", "");
    stage.Main().Stored().energy.Set(1);
    for (int taps = 0; taps < 2; ++taps) stage.Tap("tapButton");
    save("tired", "");
    save("refill", "refillButton");
    stage.clock.Pass(3h);
    ChickenClickerFarmProfiler(stage.Farm().Data(), "nest").level.Set(9);
    stage.Main().Evaluate();
    for (int steps = 0; steps < 5; ++steps) stage.GetRuntime().Step(0.1f);
    stage.SavePicture("farm-welcome");
}

}  // namespace
