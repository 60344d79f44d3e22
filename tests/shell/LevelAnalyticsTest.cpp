/*
 * Checks which analytics events a level sends, and in which order. The fixture registers a
 * provider that turns events into short notes, and each test plays a level to its end and compares
 * the whole list. Provider and tests share this list, so a test clears it between two phases to
 * see only what is new.
 */
#include <gmock/gmock.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "analytics/PlayerEvents.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_GameOver.h"

namespace {

using testing::ElementsAre;

// Records a level's analytics events.
struct LevelReports : IAnalyticsProvider {
    explicit LevelReports(std::vector<std::string>& notes) : notes(notes) {}
    // The first matching type decides the note, and a specific event gets its category in front,
    // as in "ChallengeLevel:Load 1". The scan of the parameters runs for each event, whatever its
    // type, so an event can be noted without matching one of the types above.
    void SendAnalytics(const AnalyticsDataBase& event) override {
        if (const auto entry = As<AnalyticsData_Global_LevelEntry>(event))
            notes.push_back(entry->entryType + " " + std::to_string(entry->levelNumber));
        else if (const auto kind = As<AnalyticsData_Specific_LevelEntry>(event))
            notes.push_back(kind->specificCategoryName + ":" + kind->entryType + " " +
                            std::to_string(kind->levelNumber));
        else if (As<AnalyticsData_Snapshot_Result>(event))
            notes.emplace_back("result");
        for (const auto& [name, value] : event.AnalyticParam())
            if (name == "event_id" && ToText(value) == "heart") notes.emplace_back("heart");
    }
    std::vector<std::string>& notes;
};

struct LevelAnalyticsTest : PlayedGame {
    // The list is declared after this constructor but is built before its body runs, so the
    // provider can already be given a reference to it.
    LevelAnalyticsTest() { AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<LevelReports>(notes)); }
    std::vector<std::string> notes;
};

TEST_F(LevelAnalyticsTest, ReportsLossContinuationAndAbortInOrder) {
    // With one move the level is lost right after it, unless that move reaches the goals. The
    // config index counts from 0 and the reported number from 1, so index 0 appears as "Load 1".
    ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig.maxMove = 1;
    Profile().SetCoinCount(5000);
    StartLevel();
    EXPECT_THAT(notes, ElementsAre()) << "level is reported only after its first move";
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    EXPECT_THAT(notes, ElementsAre("Load 1", "result", "Lose 1"));
    EXPECT_GT(AnalyticsManager::MatchId(), 0);
    notes.clear();
    game->Run(1);
    game->Tap("resumeButton");
    EXPECT_THAT(notes, ElementsAre("ExtraMove 1"));
    EXPECT_GT(AnalyticsManager::MoveCount(), 0);
    notes.clear();
    game->Run(1);
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    EXPECT_THAT(notes, ElementsAre("Abort 1", "heart"));
}

TEST_F(LevelAnalyticsTest, ChallengeLevelsSendTheirOwnEventsToo) {
    BoardConfig& level = *ServiceLocator::Find<LevelManager>().GetLevelConfig(0);
    // One challenge move and a goal of 99 make the loss certain. Each challenge event is expected
    // directly behind its general counterpart.
    level.challengeLevelConfig.challengeMoveCount = 1;
    level.levelConfig.goals[0].goalAmount = 99;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    EXPECT_THAT(notes, ElementsAre("Load 1", "ChallengeLevel:Load 1", "result", "Lose 1", "ChallengeLevel:Lose 1"));
}

TEST_F(LevelAnalyticsTest, EasedLevelsSendTheirOwnEventsToo) {
    // The factor must be stored before the level starts, since the first report of the level
    // already has to name it as eased.
    ServiceLocator::Find<KeyValueStore>().SetFloat("DynamicDifficulty_RainBowAddValueFactor", 1.5f);
    ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig.maxMove = 1;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    EXPECT_THAT(notes,
                ElementsAre("Load 1", "DynamicDifficulty:Load 1", "result", "Lose 1", "DynamicDifficulty:Lose 1"));
}

TEST_F(LevelAnalyticsTest, WinOfAnEasedLevelIsReportedAsEased) {
    ServiceLocator::Find<KeyValueStore>().SetFloat("DynamicDifficulty_RainBowAddValueFactor", 1.5f);
    StartLevel();
    ForceWin();
    EXPECT_THAT(notes, ElementsAre("Load 1", "DynamicDifficulty:Load 1", "result", "Win 1", "DynamicDifficulty:Win 1"));
}

}  // namespace
