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
    store.SetInt("ChickenClicker_9_r1_intro_isShowed", 1);
    FarmStage stage(store, Stage::Show::Pictures, LocalFarm());
    stage.Own(123456, 42);
    OpenLobby(stage);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        stage.Run(0.3f);
        stage.SavePicture(std::string("farm-lobby-") + language);
    }
}

}  // namespace
