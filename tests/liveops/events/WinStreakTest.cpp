#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/winstreak/WinStreakEventController.h"
#include "liveops/events/winstreak/WinStreakPopup.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

using namespace WinStreak;
using enum EventLifeTimeStage;

std::string StreakOf(std::string_view look) {
    return fmt::format(R"({{"id": "9", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "configVersion": 1, "clientEventType": "Zoror3.LiveOps.WinStreak.Data.WinStreakEventMetaData",
        "eventRootType": "Zoror3.LiveOps.WinStreak.Game.WinStreakEventRoot",
        "winStreakFactoryType": "Zoror3.LiveOps.WinStreak.Game.{}, Zoror3", "joinConditions": {{"minLevel": 1}}}})",
                       look);
}

TEST(WinStreakTest, Pictures) {
    MemoryStore store;
    LiveOpsStage stage(store, Stage::Show::Pictures);
    for (const char* look : {"TreasureHound", "MagicHat"})
        for (const int wins : {0, 3, 9}) {
            store.SetInt("Win_Streak_9_r1_Wins_Count", wins);
            stage.Answer(Activated, StreakOf(std::string(look) + "Factory"));
            stage.OpenMainMenu();
            DevOptions::Run("Win_Streak", std::string(look) == "MagicHat" ? "Reset Win Streak To MAGIC HAT" : "Reset Win Streak To TREASURE HOUND");
            stage.Run(0.2f);
            store.SetInt("Win_Streak_9_r1_Wins_Count", wins);
            stage.SavePictures(fmt::format("win-streak-{}-{}", look, wins), [] { Running<WinStreakEventController>()->OpenWinStreakPopup(); });
        }
}

}  // namespace
