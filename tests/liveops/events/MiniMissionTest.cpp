/*
 * Tests the rules of the mini mission events behind the popup: progress, locked stages, claims,
 * rewards, the end of the event, and odd answers from the server. Most tests build a MissionStage,
 * which starts a game with an event from MissionEvent and calls its controller directly. Whatever
 * must last lies in the store, so a second stage on the same store is a restart, and a DyingStore
 * is a game killed after some writes. What the server is told is collected in server.heard. The
 * last tests let bots play real levels and check the event files for players without a server.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include "board/model/config/LevelCatalogue.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Text.h"
#include "liveops/core/EventMetaDataReader.h"
#include "liveops/events/common/minigame/MiniGameMove.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "liveops/events/minimission/MiniMissionEventController.h"
#include "server/Events.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

using namespace MiniMissions;
using enum EventLifeTimeStage;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using State = MiniMissionState;
using RewardState = MiniMissionRewardState;

// Two stages: the first asks for a win, the second for 100 coins and for three stars. The three missions are worth 10,
// 20 and 30 points.
const std::string Stages = R"([
    {"missions": [{"missionType": 0, "target": 1, "points": 10}]},
    {"missions": [{"missionType": 1, "target": 100, "points": 20}, {"missionType": 7, "target": 3, "points": 30}]}])";

std::string MissionEvent(std::string_view look, const std::string& stages = Stages, std::string_view more = "") {
    // Doubled braces are plain ones for fmt. The text in more goes in just before the rewards, so
    // it must end with a comma. The second reward asks for 60 points, the sum of all three
    // missions in Stages, so it needs every one of them.
    return fmt::format(R"({{"id": "7", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.MiniMission.Data.{0}EventMetaData", "configVersion": 1,
        "eventRootType": "Zoror3.LiveOps.MiniMission.Game.{0}EventRoot", "stages": {1}, {2}
        "rewards": [{{"requiredPoints": 10, "rewards": [{{"reward": "KeyReward", "count": 1}}]}},
                    {{"requiredPoints": 60, "rewards": [{{"reward": "KeyReward", "count": 5}}]}}]}})",
                       look, stages, more);
}

template <class Controller>
struct MissionStage : LiveOpsStage {
    explicit MissionStage(KeyValueStore& owned, const std::string& event = MissionEvent(Controller::GeneralName))
        : LiveOpsStage(owned) {
        // Intros and the tutorial must be out of the way before the answer, as the menu opens at
        // the end of this constructor.
        Intro::DisableAll();
        PersistentBool(fmt::format("{}_MiniMission_IsTutorialShown", Controller::GeneralName)).Set(true);
        Answer(Activated, event);
        OpenMainMenu();
    }
    // Null once the event has ended. The helpers below follow it unchecked, so they may be called
    // only while the event runs.
    Ptr<Controller> Event() { return liveOps.template Find<Controller>(); }
    // The index counts only missions that this game knows, not places in the server's list. A
    // missing one throws.
    MiniMission& At(int stage, int mission) { return *Event()->MissionsOf(stage).at(mission); }
    bool Claim(int stage, int mission) { return Event()->ClaimMission(At(stage, mission)); }
    GameProfiler& Profile() { return (*player)->profiler; }
    // Fits events with two rewards, as MissionEvent makes them.
    std::vector<RewardState> RewardStates() { return {Event()->GetRewardState(0), Event()->GetRewardState(1)}; }
};
using InspectorStage = MissionStage<InspectorEventController>;
using CapsuleStage = MissionStage<CapsuleEventController>;

TEST(MiniMissionTest, ClaimedMissionsUnlockTheNextStageAndRewards) {
    MemoryStore store;
    InspectorStage stage(store);
    stage.Profile().SetStarCount(5);
    // The star mission counts stars that are spent, not gained. Going from 5 to 1 spends four, and
    // progress stops at the target of 3.
    stage.Profile().SetStarCount(1);
    EXPECT_EQ(stage.At(1, 1).Progress(), 3) << "missions of a locked stage make progress, too";
    EXPECT_EQ(stage.At(1, 1).State(), State::Locked);
    EXPECT_FALSE(stage.Claim(1, 1));
    // A finished mission that cannot be claimed yet is no news.
    EXPECT_FALSE(stage.Event()->HasNews());

    stage.Win();
    EXPECT_TRUE(stage.Event()->HasNews());
    stage.Event()->OpenPopup({});
    stage.Run(0.1f);
    EXPECT_FALSE(stage.Event()->HasNews());
    // The win is worth nothing until it is claimed, so even the chest for 10 points is locked.
    EXPECT_THAT(stage.RewardStates(), ElementsAre(RewardState::Locked, RewardState::Locked));
    EXPECT_TRUE(stage.Claim(0, 0));
    // A second claim must fail, or the points would count twice.
    EXPECT_FALSE(stage.Claim(0, 0));
    EXPECT_EQ(stage.Event()->CurrentStage(), 1);
    EXPECT_EQ(stage.At(1, 1).State(), State::Claimable);
    EXPECT_TRUE(stage.Event()->HasNews()) << "button has news when a finished mission can be claimed at last";
    EXPECT_EQ(stage.Event()->TotalClaimedPoints(), 10);
    // The 10 points reach the first chest; the second one needs 60.
    EXPECT_THAT(stage.RewardStates(), ElementsAre(RewardState::Claimable, RewardState::Locked));
}

TEST(MiniMissionTest, SumOfPointsDoesNotOverflow) {
    MemoryStore store;
    // The points of each mission are already the largest int, so the sum must stop there when the
    // second one is claimed. One win finishes both.
    const std::string mission = R"({"missionType": 0, "target": 1, "points": 2147483647})";
    InspectorStage stage(store, MissionEvent("Inspector", fmt::format(R"([{{"missions": [{0}, {0}]}}])", mission)));
    stage.Win();
    for (const int claimed : {0, 1}) EXPECT_TRUE(stage.Claim(0, claimed));
    EXPECT_EQ(stage.Event()->TotalClaimedPoints(), 2147483647);
}

TEST(MiniMissionTest, CapsuleRewardUnlocksOnceItsStageIsClaimed) {
    MemoryStore store;
    // Without the lock, missions of the second stage can be claimed while the first stage is still
    // open.
    CapsuleStage stage(store, MissionEvent("Capsule", Stages, R"("lockFutureStages": false,)"));
    stage.Profile().SetStarCount(9);
    stage.Profile().SetStarCount(0);
    stage.Profile().SetCoinCount(stage.Profile().CoinCount() + 100);
    EXPECT_TRUE(stage.Claim(1, 0));
    // Capsule rewards belong to stages and not to points: 20 points are claimed, yet the reward
    // for 10 stays locked. The second reward opens when both missions of the second stage are
    // claimed.
    EXPECT_THAT(stage.RewardStates(), ElementsAre(RewardState::Locked, RewardState::Locked));
    EXPECT_TRUE(stage.Claim(1, 1));
    EXPECT_THAT(stage.RewardStates(), ElementsAre(RewardState::Locked, RewardState::Claimable));
    // The first stage still has an unclaimed mission, so it stays the current one.
    EXPECT_EQ(stage.Event()->CurrentStage(), 0);
}

// However often the game is killed, the keys come exactly once, and the event ends with the last of them.
TEST(MiniMissionTest, RewardsArePaidOnceWhenTheGameIsKilled) {
    int endedAtOnce = 0;
    for (int writes = 0; writes < 30; ++writes) {
        MemoryStore disk;
        for (int starts = 0; starts < 3; ++starts) {
            // Only the first start dies, after the given number of writes. The limit of 1000 lets
            // the later ones run to their end.
            DyingStore dying(disk, starts == 0 ? writes : 1000);
            {
                InspectorStage stage(dying);
                // An earlier start has already ended the event. The server keeps sending it, so
                // the game must report the claim again and must not start it anew.
                if (!stage.Event()) {
                    // Counts only second starts, so it tells how often the killed game had come
                    // far enough to end the event.
                    endedAtOnce += starts == 1;
                    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 7_r1"));
                    break;
                }
                // Each start does everything again, whatever the last one had stored. Missions and
                // chests that are already claimed must give nothing more.
                for (int mission = 0; mission < 3; ++mission)
                    DevOptions::Run("Inspector", "Fill Mission", {std::to_string(mission)});
                for (const MiniMissionPlace place : {MiniMissionPlace{0, 0}, {1, 0}, {1, 1}})
                    stage.Claim(place.stage, place.mission);
                // The second chest is claimed twice in a row and must pay once.
                for (const int reward : {0, 1, 1}) stage.Event()->ClaimReward(reward);
                // The server hears of the end only when the menu opens.
                EXPECT_TRUE(stage.server.heard.empty());
                stage.OpenMainMenu();
                EXPECT_FALSE(stage.Event());
                EXPECT_THAT(stage.server.heard, ElementsAre("claimed 7_r1"));
            }
            disk = dying.disk;
        }
        // One key at the start, one from the first chest and five from the second.
        EXPECT_EQ(disk.GetInt("KeyCurrency"), 7) << "game killed after " << writes << " writes";
    }
    // Some kills must come before the event's end and some after it. Otherwise the range of writes
    // above is too small or begins too late to test both.
    EXPECT_GT(endedAtOnce, 0);
    EXPECT_LT(endedAtOnce, 30);
}

TEST(MiniMissionTest, DevOptionFillsOnlyMissionsThatExist) {
    MemoryStore store;
    InspectorStage stage(store);
    // Begins after the stage is built, so messages of the start are not recorded.
    RecordedLog log;
    // The option counts missions through all stages, here 0 to 2, so 3 is just past the end.
    DevOptions::Run("Inspector", "Fill Mission", {"3"});
    EXPECT_THAT(log.Take(), AllOf(Contains(HasSubstr("MiniMissionLiveOpsLogTag")),
                                  Contains(HasSubstr("Cannot fill mission 3. There are 3 missions."))));
}

TEST(MiniMissionTest, UnopenedChestsStayAfterAnAnswerWithoutRewards) {
    MemoryStore store;
    InspectorStage stage(store);
    for (int mission = 0; mission < 3; ++mission)
        DevOptions::Run("Inspector", "Fill Mission", {std::to_string(mission)});
    for (const MiniMissionPlace place : {MiniMissionPlace{0, 0}, {1, 0}, {1, 1}})
        stage.Claim(place.stage, place.mission);
    std::string unsound = MissionEvent("Inspector");
    // The first match is the outer list of chests, and the name with its quotes has 9 characters.
    // The event then comes without chests, which must not be taken for an event whose chests are
    // all opened.
    unsound.replace(unsound.find("\"rewards\""), 9, "\"other\"");
    for (const std::string& event : {unsound, MissionEvent("Inspector")}) {
        stage.Answer(Activated, event);
        stage.OpenMainMenu();
        EXPECT_THAT(stage.server.heard, IsEmpty());
    }
    // The sound answer that follows must bring both chests back as they were.
    EXPECT_THAT(stage.RewardStates(), ElementsAre(RewardState::Claimable, RewardState::Claimable));
}

TEST(MiniMissionTest, FinishedEventEndsEvenIfMissionsAreLeft) {
    MemoryStore store;
    InspectorStage stage(store);
    stage.Answer(Finished, MissionEvent("Inspector"));
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.Event());
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 7_r1"));
}

// The event ends for a player who has finished these missions, and has claimed the first one or none. The game is
// killed after some writes in the next menu, and started again.
template <class Controller>
void ExpectKeysAfterTheEnd(std::initializer_list<int> finished, bool isFirstClaimed, int keys) {
    for (const int writes : {0, 1, 2, 1000}) {
        MemoryStore store;
        // Lives outside the block, as the stage below writes to it to the end and its disk is read
        // afterwards. The limit of 0 holds only until the real one is set.
        DyingStore dying(store, 0);
        {
            MissionStage<Controller> stage(store);
            for (const int mission : finished)
                DevOptions::Run(Controller::GeneralName, "Fill Mission", {std::to_string(mission)});
            if (isFirstClaimed) EXPECT_TRUE(stage.Claim(0, 0));
            // Copied after the missions are filled and claimed, so only writes made after the
            // event's end count towards the kill.
            dying = DyingStore(store, writes);
            ServiceLocator::Replace<KeyValueStore>(dying);
            stage.Answer(Finished, MissionEvent(Controller::GeneralName));
            stage.OpenMainMenu();
            EXPECT_FALSE(Scenes::FindNode(Lowered(Controller::GeneralName) + "Button"));
            // As long as there are keys to give, the server must not hear of the end, or a game
            // killed now would lose them. With nothing earned, it is told at once.
            EXPECT_EQ(stage.server.heard.empty(), keys > 0);
        }
        LiveOpsStage stage(dying.disk);
        stage.Answer(Finished, MissionEvent(Controller::GeneralName));
        stage.OpenMainMenu();
        // The popup is missing if nothing was earned, or if the killed game had already stored
        // enough.
        if (stage.manager->template GetPopup<Popup_ClaimReward>()) {
            stage.Run(3);
            stage.Tap("closeConfirmationButton");
            stage.Run(2);
        }
        EXPECT_THAT(stage.server.heard, ElementsAre("claimed 7_r1"));
        // The default of 1 is the key of a new player, which is not in the store if no reward was
        // ever paid.
        EXPECT_EQ(dying.disk.GetInt("KeyCurrency", 1) - 1, keys) << "game killed after " << writes << " writes";
    }
}

TEST(MiniMissionTest, EarnedRewardsAreGivenAfterTheEnd) {
    ExpectKeysAfterTheEnd<InspectorEventController>({0}, true, 1);
    // Finished missions count even if nobody claimed them: 60 points open both chests, 1 + 5 keys.
    ExpectKeysAfterTheEnd<InspectorEventController>({0, 1, 2}, false, 6);
    ExpectKeysAfterTheEnd<InspectorEventController>({1, 2}, false, 0);  // their stage was still locked
    // Missions 0 and 1 finish the first stage but leave one mission of the second, so only the
    // first reward is given.
    ExpectKeysAfterTheEnd<CapsuleEventController>({0, 1}, true, 1);
    ExpectKeysAfterTheEnd<CapsuleEventController>({0, 1, 2}, false, 6);
}

TEST(MiniMissionTest, RestoringAGameDoesNotCountForMissions) {
    MemoryStore store;
    InspectorStage stage(store);
    // Gaining stars does not move the star mission. The fall to 0 below would count as seven stars
    // spent if it did not happen during the restore.
    stage.Profile().SetStarCount(7);
    stage.Events().Propagate(CloudServiceDataLoadStartedEvent());
    stage.Profile().SetCoinCount(5000);
    stage.Profile().SetStarCount(0);
    stage.Events().Propagate(CloudServiceDataLoadFinishedEvent());
    EXPECT_EQ(stage.At(1, 0).Progress() + stage.At(1, 1).Progress(), 0);
    stage.Profile().SetCoinCount(5040);
    stage.Profile().SetCoinCount(0);
    // Counted from the restored 5000, so 40 coins are new. Spending them all afterwards takes no
    // progress away.
    EXPECT_EQ(stage.At(1, 0).Progress(), 40);
}

// A running mini season whose passed steps the test can change at will.
struct MiniSeason : RunningSeasonPass {
    int PassedStepsCount() const override { return passed; }
    bool IsGoldenTicketPurchased() const override { return false; }
    bool IsMini() const override { return true; }

    int passed = 4;
};

TEST(MiniMissionTest, ProgressInOtherEventsCountsForMissions) {
    const std::string stages = R"([{"missions": [{"missionType": 3, "target": 5}, {"missionType": 4, "target": 5},
        {"missionType": 5, "target": 7}, {"missionType": 6, "target": 9}]}])";
    MemoryStore store;
    InspectorStage stage(store, MissionEvent("Inspector", stages));
    const auto progress = [&stage] {
        std::vector<int> all;
        for (const auto& mission : stage.Event()->MissionsOf(0)) all.push_back(mission->Progress());
        return all;
    };
    // No season is registered yet, so the title is the general one. It must follow the season that
    // runs when it is asked for.
    EXPECT_EQ(stage.At(0, 2).Title(), "Climb steps of a season");
    MiniSeason season;
    ServiceLocator::Register(season);
    EXPECT_EQ(stage.At(0, 2).Title(), "Climb steps of the mini season");
    for (const int wins : {4, 3}) stage.Events().Propagate(MiniGameWinEvent(wins));
    stage.Events().Propagate(OnHerbariumCandyRewardGivingFinished("Candy"));
    stage.Events().Propagate(SeasonPassChangedEvent());
    for (const int badges : {2, 3}) stage.Events().Propagate(ArcheryBadgesEarnedEvent(badges));
    // Wins of a mini game are not added up: 4 and then 3 leave 4. Badges are, so 2 and 3 make 5.
    // The candy counts once, and the season brings its 4 passed steps.
    EXPECT_THAT(progress(), ElementsAre(4, 1, 4, 5));

    for (const int passed : {0, 2}) {  // the next season begins
        // The count falls from 4 to 0 and then grows to 2. Steps of the old season are kept, which
        // makes 6.
        season.passed = passed;
        stage.Events().Propagate(SeasonPassChangedEvent());
    }
    // Far more wins than the mission asks for, so its progress stops at the target of 5.
    stage.Events().Propagate(MiniGameWinEvent(50));
    EXPECT_THAT(progress(), ElementsAre(5, 1, 6, 5));
}

// Two puzzle events may be open at once, as the older one stays while the player has something left in it.
TEST(MiniMissionTest, MissionTitleNamesOnlyARunningMiniGame) {
    MemoryStore store;
    InspectorStage stage(store, MissionEvent("Inspector", R"([{"missions": [{"missionType": 3, "target": 5}]}])"));
    const auto answer = [&stage](EventLifeTimeStage puzzleStage, std::string_view id) {
        // The last chance and the level left to play keep the puzzle open after it has finished.
        stage.Answer(puzzleStage, fmt::format(R"({{"id": "{}", "startTime": 1742400000, "endTime": 1743000000,
            "clientEventType": "Zoror3.LiveOps.MasterMind.Data.MasterMindMetaData",
            "eventRootType": "Zoror3.LiveOps.MasterMind.Game.MasterMindEventRoot",
            "hasLastChance": true, "defaultPins": 5, "levels": [{{"pins": 3}}]}})",
                                              id));
        stage.OpenMainMenu();
        return stage.At(0, 0).Title();
    };
    // The order matters: the finished puzzle is already there when the running one joins it, and
    // must not lend its name to the mission.
    EXPECT_EQ(answer(Finished, "8"), "Win a mini game");
    EXPECT_EQ(answer(Activated, "9"), "Solve the colour order");
}

// Each mission must count only its own colour or difficulty, and a lost level counts for none.
TEST(MiniMissionTest, WonLevelsCountByColorAndDifficulty) {
    GameServices services;
    MainMenuTaskChainService tasks;
    MainMenuButtonBoard buttons;
    // No LiveOpsStage here: the controller is built by hand, so the menu services must be
    // registered before it.
    for (Service* service : std::initializer_list<Service*>{&tasks, &buttons}) ServiceLocator::Register(*service);
    InspectorEventMetaData data;
    // The targets are high so that progress is not cut off and can be compared with the counts
    // below. The missions ask for normal wins, hard wins, color 5 and any color, in this order.
    ASSERT_TRUE(FromJson(R"({"id": "7", "stages": [{"missions": [
        {"missionType": 0, "target": 99}, {"missionType": 0, "target": 99, "winLevelDifficulty": 1},
        {"missionType": 2, "target": 99999, "collectColor": 5}, {"missionType": 2, "target": 99999}]}]})",
                         data));
    const InspectorEventController event(data);
    const auto progress = [&event](int mission) { return event.MissionsOf(0).at(mission)->Progress(); };
    const ItemCatalogue items;
    // Normal wins at index 0, hard ones at index 1, the same order as the first two missions.
    int wins[2] = {};
    int losses = 0;
    for (const auto& level : MakeGameLevels(items)) {
        // The length of the name decides the difficulty, so each run gives the same mix.
        const int hard = level->name.size() % 2;
        level->levelConfig.difficultyLevel = hard ? DifficultyLevel::Hard : DifficultyLevel::Normal;
        const int before = progress(2);
        HeadlessGame game(*level, 1);
        Bot(Bot::Manner::TakesHints, 1).PlayToEnd(game);
        const bool isWon = game.result == LevelResult::Win;
        isWon ? ++wins[hard] : ++losses;
        // Holds in both directions: pieces collected in a lost level are dropped, and each won
        // level must add some of color 5.
        EXPECT_EQ(progress(2) > before, isWon) << level->name;
    }
    // Without a loss and a win, the checks in the loop would prove only half of the rule.
    EXPECT_GT(losses, 0);
    EXPECT_GT(wins[0] + wins[1], 0);
    EXPECT_EQ(progress(0), wins[0]);
    EXPECT_EQ(progress(1), wins[1]);
    // A mission without a color must count all of them. If it fell back to a single color, its
    // count would hardly be three times as large.
    EXPECT_GT(progress(3), 3 * progress(2));
}

// Players without a server play these missions on the game's own levels. A single impossible mission would lock all
// later stages.
TEST(MiniMissionTest, GameLevelsContainTheColorsOfLocalMissions) {
    GameServices services;
    InspectorEventMetaData inspector;
    CapsuleEventMetaData capsule;
    ASSERT_TRUE(FromJson(AsServed("Inspector"), inspector));
    ASSERT_TRUE(FromJson(AsServed("Capsule"), capsule));
    std::vector<std::unique_ptr<MiniMission>> missions;
    for (const MiniMissionEventMetaData* event : std::initializer_list<MiniMissionEventMetaData*>{&inspector, &capsule})
        for (int stage = 0; const MiniMissionStageMetaData& one : event->stages) {
            const MiniMissionsProfiler stored(event->id, *event);
            // The missions are made before the first level is played, as they count only what
            // happens while they exist.
            for (const MiniMissionDefinition& definition : one.missions)
                if (definition.missionType == static_cast<int>(MiniMissionType::CollectColor))
                    missions.push_back(MiniMission::Create({definition, {stage, 0}, stored}));
            ++stage;
        }
    LevelCatalogue levels;
    // Each level from 22 to 50 is played once, 29 in all, and progress adds up over them.
    for (int level = 22; level <= 50; ++level) {
        HeadlessGame game(*levels.Load(fmt::format("levels/level{}", level)), 1);
        Bot(Bot::Manner::PlaysForGoals, 1).PlayToEnd(game);
    }
    // An empty list would pass the loop below without testing anything.
    EXPECT_EQ(missions.size(), 6u);
    for (const auto& mission : missions) EXPECT_TRUE(mission->IsCompleted()) << mission->Icon();
}

// Missions that this version does not know must not lock anything, and the others keep their places in the store.
TEST(MiniMissionTest, UnknownMissionsAndEmptyStagesAreSkipped) {
    MemoryStore store;
    InspectorStage stage(store, MissionEvent("Inspector", R"([{"missions": []},
        {"missions": [{"missionType": 12, "target": 1}, {"missionType": 0, "points": 60}]},
        {"missions": [{"missionType": -1}]}])"));
    // The empty first stage is passed over, so nothing has to be claimed there.
    EXPECT_EQ(stage.Event()->CurrentStage(), 1);
    stage.Win();
    // The store counts places in the server's list, where the unknown mission has place 0 and this
    // one place 1. Claim counts known missions only, so the same mission is (1, 0) there.
    EXPECT_EQ(store.GetInt("Inspector_7_r1_Missions_Stage_1_Mission_1_Current_Progress"), 1);
    EXPECT_TRUE(stage.Claim(1, 0));
    for (const int reward : {0, 1}) stage.Event()->ClaimReward(reward);
    stage.OpenMainMenu();
    // The 60 points opened both chests, and the last stage with only an unknown mission must not
    // hold up the end.
    EXPECT_FALSE(stage.Event());
}

TEST(MiniMissionTest, EventWithoutMissionsIsNotStarted) {
    for (const char* stages : {"[]", R"([{"missions": [{"missionType": 12}]}])"}) {
        MemoryStore store;
        // Must come before the stage, whose constructor already reads the event and reports the
        // error.
        ExpectError("field 'stages' has no missions");
        InspectorStage stage(store, MissionEvent("Inspector", stages));
        EXPECT_FALSE(stage.Event());
        // An event that never started must not be reported as claimed.
        EXPECT_THAT(stage.server.heard, IsEmpty());
    }
}

TEST(MiniMissionTest, SendsEachAnalyticsEventOnce) {
    MemoryStore store;
    // Outlives both starts, so a message that is sent again after the restart would show up here.
    std::vector<std::string> heard;
    for (int starts = 0; starts < 2; ++starts) {
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "Capsule"));
        CapsuleStage stage(store);
        // The event has been activated before this line, while the stage was built, and its
        // message must still arrive.
        AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
        stage.Win();
        stage.Claim(0, 0);
    }
    EXPECT_THAT(heard, ElementsAre("Capsule:EventActivation", "Capsule:FinishedStage0"));
}

// In the events for players without a server, every reward must be reachable, and every mission needs a text and a
// picture.
TEST(MiniMissionTest, AllRewardsOfLocalEventsAreReachable) {
    for (const char* look : {"Inspector", "Capsule"}) {
        MemoryStore store;
        LiveOpsStage stage(store);
        Json file;
        ASSERT_TRUE(ParseJson(stage.assets.ReadText(fmt::format("liveops/local/{}", look)).value(), file));
        const auto data =
            EventMetaDataReader::Read(file["metaData"]["clientEventType"].get<std::string>(), file["metaData"]);
        const MiniMissionEventMetaData& event = *As<MiniMissionEventMetaData>(*data);
        int points = 0;
        for (const MiniMissionStageMetaData& one : event.stages)
            for (const MiniMissionDefinition& definition : one.missions) {
                // Only title and icon are needed, so the place in the event does not matter.
                const auto mission = MiniMission::Create({definition, {}, MiniMissionsProfiler(look, event)});
                // A title that still contains this is a text key without a translation.
                EXPECT_EQ(mission->Title().find("MiniMission/"), std::string::npos) << mission->Title();
                // Relative to the working directory, so the tests must run where build/drawings
                // lies.
                EXPECT_TRUE(std::filesystem::exists("build/drawings/" + mission->Icon() + ".png")) << mission->Icon();
                points += definition.points;
            }
        // Each reward of a capsule needs a stage of its own. The Inspector event may have one more
        // reward than stages.
        EXPECT_LE(event.rewards.size(), event.stages.size() + (look[0] == 'I'));
        // The last reward is taken as the one that asks for the most points, so the rewards must
        // be in rising order.
        EXPECT_LE(event.rewards.back().requiredPoints, points);
    }
}

}  // namespace
