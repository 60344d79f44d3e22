/*
 * Checks the rules of a race below its screens: how opponents advance, which place wins which
 * prize, which stage comes next, and what happens if the data, the connection or the clock cannot
 * be relied on. Tests play by events and by moving the clock, then ask the handler of the stages.
 * A second stage on the same store is a restart of the game, and its clock begins at the usual
 * time again, which also serves to put a wrong clock right. With OnlineRace, results may stay open
 * until the connection and a confirmed time are back.
 */
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/LocalBrisquelLiveOpsServerCommunicationPort.h"
#include "liveops/events/racing/Popup_RacingStartNewStage.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "server/profile/UserProfileNameManager.h"
#include "tests/liveops/events/OnlineRace.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/CalendarOf.h"

namespace Racing {
namespace {

using namespace std::chrono_literals;
using enum EventLifeTimeStage;
using enum StageState;
using testing::ElementsAre;
using testing::IsEmpty;

// --- Opponents

TEST(RacingTest, OpponentFollowsHisPlan) {
    // A pair holds the factor first and the minutes second. The entries of this plan are not
    // sorted by time, and still count by their minutes: 2 steps from minute 10, 5 from minute 30.
    const RacingBotProgressPlanData steady{PlanType::TimeBased, 1, {{5, 30}, {2, 10}}};
    // The first entry copies the player at half his steps for 20 minutes. The times of the others
    // count from then on, so the one with 15 minutes is due in minute 35 and the one with 60 in
    // minute 80.
    const RacingBotProgressPlanData shadow{PlanType::PlayerBased, 2, {{0.5f, 20}, {1, 15}, {4, 60}}};
    // 1.25 times the player's 4 steps makes the 5 that are needed, so he finishes in minute 50,
    // when the player takes the fourth.
    const RacingBotProgressPlanData twin{PlanType::PlayerBased, 3, {{1.25f, 20}}};
    struct Case {
        const RacingBotProgressPlanData& plan;
        std::vector<std::pair<int, int>> playersSteps;  // the minute, and how many steps the player has by then
        int minute;
        int progress;
        // Stays 0 as long as the opponent has not arrived.
        int finishMinute = 0;
    };
    const std::vector<Case> cases = {
        {steady, {}, 9, 0},
        {steady, {{1, 4}}, 10, 2},
        {steady, {}, 45, 5, 30},
        {shadow, {{5, 3}}, 10, 2},           // 1.5 steps are rounded to 2
        {shadow, {{5, 3}, {25, 5}}, 34, 2},  // follows the player for 20 minutes
        {shadow, {{5, 3}, {25, 5}}, 35, 3},  // then keeps to a time of its own
        {shadow, {{5, 3}, {6, 0}}, 80, 5, 80},
        {twin, {{5, 2}, {50, 4}}, 60, 5, 50},  // without a time of its own, follows to the end
    };
    for (const Case& one : cases) {
        // Each case gets services of its own, so no opponent starts with something that the one
        // before him has left.
        TestServices services;
        const RacingBot bot(2, 5, one.plan, RacingProfiler(BrisquelEventMetaData()).GetBot(2));
        // The steps are told in the order of time and in seconds. One case goes from 3 steps down
        // to 0, as after a loss; the opponent does not fall back with the player.
        for (const auto& [minute, steps] : one.playersSteps) bot.Follow(steps, minute * 60);
        const Racer racer = bot.At(one.minute * 60);
        const std::string what = fmt::format("opponent with plan {} in minute {}", one.plan.planNumber, one.minute);
        EXPECT_EQ(racer.progress, one.progress) << what;
        EXPECT_EQ(racer.finishTime, one.finishMinute * 60) << what;
    }
}

TEST(RacingTest, OpponentsAndPlacesStayTheSameAfterARestart) {
    MemoryStore store;
    std::string before, helped;
    {
        RacingStage stage(store);
        EXPECT_FALSE(stage.Stages().GetRate()) << "player has no place before the first stage";
        ASSERT_TRUE(stage.Start());
        // The player wins in minute 5 and the places are taken in minute 11. By then his copy has
        // one step, the opponent by time got one in minute 10, and the slow one has none.
        stage.clock.Pass(5min);
        stage.Win();
        stage.clock.Pass(6min);
        before = stage.Places();
        EXPECT_THAT(before, testing::MatchesRegex("player 1, .+ 1, .+ 1, .+ 0"));
    }
    // Two restarts, because the first one could change something that only the second would show.
    for (int starts = 0; starts < 2; ++starts) {
        RacingStage stage(store);
        // The new game's clock starts where the first one's did, so 11 minutes lead to the same
        // moment.
        stage.clock.Pass(11min);
        EXPECT_EQ(stage.Places(), before);
        // The step was won before the restart and is not reported as a new one.
        EXPECT_EQ(stage.Stages().TakeLastProgress(), 0);
        // A set drops duplicates, so four entries mean that no two racers share a face.
        std::set<std::string> faces;
        for (int lane = 0; lane <= 3; ++lane) faces.insert(stage.Stages().GetAvatar(lane));
        EXPECT_THAT(faces, testing::AllOf(testing::SizeIs(4), testing::Not(testing::Contains(""))));
    }
}

TEST(RacingTest, OpponentsGetTheirLanesByChance) {
    for (const std::string_view kind : {"BoatRace", "KartingRace", "SpaceMission"}) {
        MemoryStore store;
        RacingStage stage(store, RaceOf(kind));
        std::set<std::vector<int>> orders;
        // Losing leads back to the same stage, so the same three plans are dealt out ten times,
        // each time a minute later.
        for (int stages = 0; stages < 10; ++stages, stage.clock.Pass(1min)) {
            ASSERT_TRUE(stage.Start());
            std::vector<int> plans;
            for (int lane = 1; lane <= 3; ++lane) plans.push_back(stage.Race().stored.GetBot(lane).planNumber.Get());
            EXPECT_THAT(plans, testing::UnorderedElementsAre(1, 2, 3));
            orders.insert(plans);
            stage.Stages().Debug_Lose();
        }
        if (kind == "SpaceMission")
            EXPECT_THAT(orders, ElementsAre(std::vector{1, 2, 3})) << "rockets have the order of the data";
        else
            EXPECT_GT(orders.size(), 1u) << kind;
    }
}

// Until the new start, the game still runs for the player who was here before.
TEST(RacingTest, RestoredPlayerRacesAgainstHisOwnOpponents) {
    // Plan 2 finishes in minute 30, while plan 3 has its first step after 6000 minutes.
    constexpr int Fast = 2, Slow = 3;
    MemoryStore store;
    // Both players leave a running stage in the same store, one with three slow opponents and one
    // with three fast ones. The second player is the last to be stored, so the game below starts
    // as his.
    for (const auto& [player, plan] : {std::pair("Ben", Slow), {"Anna", Fast}}) {
        store.SetString("globalUserId", player);
        RacingStage stage(store);
        stage.Start();
        for (int lane = 1; lane <= 3; ++lane) stage.Race().stored.GetBot(lane).planNumber.Set(plan);
    }
    RacingStage stage(store);
    stage.userProfile.SetGlobalUserID("Ben");
    // After an hour three fast opponents would have finished and the stage would be lost. It is
    // still running, so the slow opponents of the restored player are the ones that count.
    stage.clock.Pass(1h);
    stage.Stages().TryUpdateStage();
    EXPECT_EQ(stage.Stages().State(), StageStarted);
}

// --- Places and prizes

TEST(RacingTest, PlaceAtTheFinishDecidesThePrize) {
    struct Case {
        std::string race;
        std::chrono::minutes time;
        StageState state;
        int coins;
    };
    // All three opponents of the first stage now finish in minute 30. Before that the player is
    // first, and after it he is fourth and gets nothing.
    const std::string crowded = Changed(
        Changed(RaceData, R"("planNumberMin": 1, "planNumberMax": 1)", R"("planNumberMin": 2, "planNumberMax": 2)"),
        R"("planNumberMin": 3, "planNumberMax": 3)", R"("planNumberMin": 2, "planNumberMax": 2)");
    const std::vector<Case> cases = {
        {RaceData, 5min, StageWon, 100},  // ties with the opponent who follows the player, and counts as first
        {RaceData, 40min, StageWon, 50},  // behind the opponent who needs half an hour
        {crowded, 29min, StageWon, 100},  // before any opponent has arrived
        {crowded, 31min, StageLost, 0},   // three opponents have arrived
        {RaceData, 21h, StageLost, 0},    // after 20 hours without a win, all opponents finish
        {RaceOf("SpaceMission"), 29min, StageWon, 100},
        {RaceOf("SpaceMission"), 31min, StageLost, 0},  // only the first place wins
    };
    for (const Case& one : cases) {
        MemoryStore store;
        RacingStage stage(store, one.race);
        stage.Start();
        // One win at the start and one after the given time, so that time is when the player
        // finishes. In the case of 21 hours the stage is lost before the second win comes.
        stage.Win();
        stage.clock.Pass(one.time);
        stage.Win();
        const int coins = stage.Coins();
        EXPECT_EQ(stage.Stages().State(), one.state) << one.time.count();
        // A place is fixed once the player has arrived, so ten hours of waiting must not change
        // the prize.
        stage.clock.Pass(10h);
        if (one.coins > 0) stage.Claim();
        EXPECT_EQ(stage.Coins(), coins + one.coins) << one.time.count();
        EXPECT_FALSE(stage.Stages().CheckAnyClaimableStage());
        // Asks for the lobby after a won space mission and in none of the other cases.
        EXPECT_EQ(stage.Race().stored.shouldForceOpenLobby.Get(),
                  one.state == StageWon && one.race != RaceData && one.race != crowded);
    }
}

// The game may be killed at any write. The prize is given and marked as claimed, or neither.
TEST(RacingTest, PrizeIsPaidOnceWhenTheGameIsKilled) {
    // The stage is saved with one win of two, so each round below begins one win before the prize.
    MemoryStore owned;
    {
        RacingStage stage(owned);
        stage.Start();
        stage.Win();
    }
    const int coins = owned.GetInt("CoinCount", 1000);
    bool isGivenBeforeDeath = false;
    // Lets the game die at each of the first 30 writes in turn. Every round starts from the same
    // saved stage.
    for (int writes = 0; writes < 30; ++writes) {
        // The store stops keeping what is written after the given number of writes; its disk holds
        // what a restart would find.
        DyingStore dying(owned, writes);
        {
            RacingStage stage(dying);
            stage.Win();
            stage.Race().lobby.OpenLobby();
            stage.Run(2);
            stage.Tap("claimButton");
            stage.TakeRewards();
        }
        // Overwritten in each round, so after the loop it tells about the last one. If it is false
        // there, 30 rounds no longer reach the payment and the limit has to grow.
        isGivenBeforeDeath = dying.disk.GetInt("CoinCount", 1000) > coins;
        RacingStage stage(dying.disk);
        // Depending on the moment of death, the win is missing, the prize is unclaimed, or both
        // are saved. The test makes up for what is missing, and the sum must be the same.
        if (stage.Stages().State() == StageStarted) stage.Win();
        if (stage.Stages().CheckAnyClaimableStage()) stage.Claim();
        EXPECT_EQ(stage.Coins(), coins + 100) << "game killed at write " << writes;
    }
    EXPECT_TRUE(isGivenBeforeDeath) << "last tried write comes after the payment of the prize";
}

// --- One stage after the other

TEST(RacingTest, StageResultsDecideWhichStageComesNext) {
    // The results are read from left to right. "wl" means that the first stage is won and claimed
    // and the second one lost, which sends a boat race back to stage 0 but leaves a space mission
    // at stage 1.
    struct Case {
        std::string_view kind;
        std::string results;  // of its stages: (w)on or (l)ost
        int next;
        bool isOver;
    };
    const std::vector<Case> cases = {
        {"BoatRace", "", 0, false},          {"BoatRace", "l", 0, false},    {"BoatRace", "wl", 0, false},
        {"BoatRace", "ww", 1, true},         {"KartingRace", "ww", 1, true}, {"SpaceMission", "wl", 1, false},
        {"SpaceMission", "wwlww", 1, false},
    };
    for (const auto& [kind, results, next, isOver] : cases) {
        MemoryStore store;
        RacingStage stage(store, RaceOf(kind));
        for (const char result : results) {
            ASSERT_TRUE(stage.Start());
            // This also covers the moment right after the start, when a second tap could arrive.
            EXPECT_FALSE(stage.Start()) << "running stage cannot be started again";
            DevOptions::Run(kind, result == 'w' ? "WinStage" : "LoseStage");
            EXPECT_EQ(stage.Stages().CheckAnyClaimableStage(), result == 'w');
            EXPECT_EQ(stage.Stages().ShouldShowLosePopup(), result == 'l');
            // A lost stage has no prize that must be claimed, so the next start may follow at
            // once.
            if (result == 'l') continue;
            EXPECT_FALSE(stage.Start()) << "next stage cannot start before the prize is claimed";
            stage.Claim();
        }
        // The index does not go past the last stage: after two wins it is 1 and not 2. For boats
        // and karts the race is over then, while a space mission repeats this stage.
        EXPECT_EQ(stage.Stages().NextIndex(), next) << kind << " " << results;
        EXPECT_EQ(stage.Stages().IsOver(), isOver) << kind << " " << results;
        EXPECT_EQ(stage.Stages().CanStart(), !isOver);
    }
}

TEST(RacingTest, RaceThatEndsDuringTheWinningLevelStillPays) {
    MemoryStore store;
    RacingStage stage(store);
    // Leaves one minute until the endTime of 1743000000, so the two minutes further down carry the
    // clock past the end while the stage is running.
    stage.clock.Pass(std::chrono::seconds(1743000000 - 1742472000 - 60));
    stage.Start();
    stage.Win();
    stage.clock.Pass(2min);
    // The server reports the end before the second win is told, as if the level had been played
    // across it.
    stage.Answer(Finished, RaceData);
    stage.Win();
    stage.OpenMainMenu();
    // An unclaimed prize keeps the race open. Once it is claimed, no further stage can start
    // because the time is over.
    EXPECT_FALSE(stage.Stages().IsOver());
    stage.Claim();
    EXPECT_FALSE(stage.Stages().CanStart());
    stage.OpenMainMenu();
    EXPECT_THAT(stage.server.heard, IsEmpty()) << "race is not closed before the player has seen its end";
    // Stands for the player having seen the end. After that the next visit to the menu removes the
    // race and tells the server, which knows it by id and repetition, 9_r1.
    stage.Race().Finish();
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.IsRunning());
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 9_r1"));
}

TEST(RacingTest, FinishedRaceDisappearsIfThePlayerNeverBegan) {
    MemoryStore store;
    RacingStage stage(store);
    // No stage was started, so there is no result to show and nothing that keeps the race.
    stage.Answer(Finished, RaceData);
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.IsRunning());
}

// --- Levels

TEST(RacingTest, LostLevelResetsOnlyASpaceMission) {
    for (const std::string_view kind : {"BoatRace", "SpaceMission"}) {
        const bool isRocket = kind == "SpaceMission";
        MemoryStore store;
        RacingStage stage(store, RaceOf(kind));
        stage.Start();
        stage.Win();
        // Taking the last progress also serves the screens that show a gain once; one win of two
        // leaves a single step to go.
        EXPECT_EQ(stage.Stages().TakeLastProgress(), 1);
        EXPECT_TRUE(stage.Stages().IsCloseToEnd());
        // The level was begun and left without its cost having been told, unlike in Lose, and so
        // does not count as a loss.
        LiveOpsStage::Events().Propagate(LevelAbortedEvent());
        EXPECT_EQ(stage.Stages().Progress(), 1) << "level that is left before the first move costs nothing";
        EXPECT_EQ(stage.Stages().AtStake(), 1);
        stage.place.place = PlayersPlace::Place::Elsewhere;
        EXPECT_EQ(stage.Stages().AtStake(), isRocket) << "only a space mission is at stake in another event's level";
        // The rocket falls back to 0 steps and the boat keeps its one. In both races someone still
        // has a step: the copying opponent does not lose his when the player does.
        stage.Lose();
        EXPECT_EQ(stage.Stages().Progress(), isRocket ? 0 : 1);
        EXPECT_EQ(stage.Stages().GetLeaderboard().front().progress, 1)
            << "opponent who follows the player keeps his progress";
    }
}

TEST(RacingTest, NothingIsAtStakeAfterTheEnd) {
    MemoryStore store;
    RacingStage stage(store, RaceOf("BoatRace"));
    stage.Start();
    EXPECT_EQ(stage.Stages().AtStake(), 1);
    // The stage was not closed by hand; the passing of time alone must take away the stake.
    stage.clock.Pass(std::chrono::days(30));
    EXPECT_EQ(stage.Stages().AtStake(), 0);
}

TEST(RacingTest, KartingRaceCountsSeasonBadges) {
    MemoryStore store;
    // The first stage is now counted in badges and needs 5 of them, so that two gains can go past
    // the goal.
    RacingStage stage(store, Changed(RaceOf("KartingRace"), "\"neededWinsCount\": 2", "\"neededBadgeCount\": 5"));
    // Earned before the stage begins, so these nine badges do not count for it.
    stage.Earn(9);
    stage.Start();
    for (int wins = 0; wins < 5; ++wins) stage.Win();
    // Neither wins without badges nor a gain of zero may move the kart.
    stage.Earn(0);
    EXPECT_EQ(stage.Stages().Progress(), 0);
    stage.Earn(3);
    // 3 and 4 make 7, but progress stops at the needed 5. The gain that is told last is still the
    // whole 4.
    stage.Earn(4);
    EXPECT_EQ(stage.Stages().Progress(), 5);
    EXPECT_EQ(stage.Stages().TakeLastProgress(), 4);
    EXPECT_EQ(stage.Stages().State(), StageWon);
}

TEST(RacingTest, WinAdvancesTheKartEvenIfTheSeasonIsFull) {
    for (const bool isSeasonFull : {false, true}) {
        MemoryStore store;
        RacingStage stage(store, RaceOf("KartingRace"));
        // A season pass runs beside the race here, because wins bring badges through it. The menu
        // has to be opened again for the game to take up the second event.
        stage.Answer(Activated, Season);
        stage.OpenMainMenu();
        // Fills the season before the stage starts, so the badges of the win find no more room
        // there and must still move the kart.
        if (isSeasonFull) Running<SeasonPass::SeasonPassEventController>()->badges.IncreaseEarnedBadgesCount(1000);
        stage.Start();
        // The win must happen in a normal level for its badges to count.
        stage.place.place = PlayersPlace::Place::Level;
        stage.Win();
        EXPECT_EQ(stage.Stages().TakeLastProgress(), 2) << "two of the four badges were enough for the stage";
        EXPECT_EQ(stage.Stages().State(), StageWon) << isSeasonFull;
    }
}

// --- What the server can get wrong

TEST(RacingTest, RaceWithInvalidDataIsNotStarted) {
    // The changes are, in order: a stage without a goal, a missing third prize, an opponent whose
    // plan may be one that does not exist, a plan without steps, and a race without stages. Each
    // one is enough to refuse the whole race.
    for (const auto& [from, to] : std::vector<std::pair<std::string, std::string>>{
             {R"("neededWinsCount": 3)", R"("neededWinsCount": 0)"},
             {R"(,
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 20}]}})",
              ""},
             {R"("planNumberMax": 1)", R"("planNumberMax": 4)"},
             {R"("data": [{"passedTimeMinutes": 6000, "winsFactorBasedOnTime": 9}])", R"("data": [])"},
             {R"("racingStages")", R"("noStages")"}}) {
        MemoryStore store;
        // Announced before the stage is built, since the race is already loaded in its
        // constructor.
        ExpectError("The live event 9_r1 cannot be played");
        RacingStage stage(store, Changed(RaceData, from, to));
        EXPECT_FALSE(stage.IsRunning()) << from;
    }
}

TEST(RacingTest, RaceRunsThoughAnOpponentsPlanHasAnUnknownType) {
    MemoryStore store;
    // The first plan is the one that copies the player. With its type unknown, the steps count by
    // time.
    RacingStage stage(store, Changed(RaceData, R"("type": 1)", R"("type": 7)"));
    ASSERT_TRUE(stage.Start());
    // The player has not won anything, so the step of the first racer can only come from the
    // clock: in minute 10 the factor is 1.
    stage.clock.Pass(10min);
    EXPECT_EQ(stage.Stages().GetLeaderboard().front().progress, 1) << "his plan goes by time";
}

TEST(RacingTest, OpponentGetsANewPlanIfNewDataRemoveHisOwn) {
    MemoryStore store;
    RacingStage stage(store);
    stage.Start();
    // The new data have a higher version, and what was plan 1 is called 4 in the list of plans and
    // in the choice for the opponent.
    std::string newer = Changed(RaceData, R"("configVersion": 1)", R"("configVersion": 2)");
    newer = Changed(newer, R"("planNumber": 1,)", R"("planNumber": 4,)");
    newer = Changed(newer, R"("planNumberMin": 1, "planNumberMax": 1)", R"("planNumberMin": 4, "planNumberMax": 4)");
    const auto plans = [&stage] {
        // The names are used as keys because they show whether the same opponent is meant,
        // whatever his lane is.
        std::map<std::string, int> all;  // by the opponent's name
        for (int lane = 1; lane <= 3; ++lane)
            all[stage.Stages().GetName(lane)] = stage.Race().stored.GetBot(lane).planNumber.Get();
        return all;
    };
    // Taken before the new data arrive. The opponent with plan 1 must get the replacement, and the
    // other two must keep theirs.
    std::map<std::string, int> expected = plans();
    for (auto& [name, plan] : expected)
        if (plan == 1) plan = 4;
    stage.Answer(Activated, newer);
    stage.OpenMainMenu();
    EXPECT_EQ(plans(), expected);
}

TEST(RacingTest, PrizeOfARemovedStageCanStillBeClaimed) {
    const std::string race = Changed(RaceData, R"("configVersion": 1)", R"("configVersion": 2)");
    // The text is cut at the comma before the second stage and goes on at the list of opponents.
    // The added bracket closes the list of stages, so the result is valid again with one stage.
    const std::size_t second = race.find(R"({"neededWinsCount": 3)"), end = race.find(R"("stageBotConfigs")");
    const std::string newer = race.substr(0, race.rfind(',', second)) + "]," + race.substr(end);
    MemoryStore store;
    RacingStage stage(store);
    // Both stages are won but only the first is claimed, so the open prize belongs to the stage
    // that the new data lack.
    for (const bool isFirst : {true, false}) {
        ASSERT_TRUE(stage.Start());
        DevOptions::Run("BoatRace", "WinStage");
        if (isFirst) stage.Claim();
    }
    stage.Answer(Activated, newer);
    stage.OpenMainMenu();
    const int coins = stage.Coins();
    EXPECT_FALSE(stage.Stages().IsOver());
    // The second stage paid 1000 coins. With it gone, the claim takes the 100 of the first stage
    // and does not fail.
    stage.Claim();
    EXPECT_EQ(stage.Coins(), coins + 100) << "removed stage pays as much as the last stage that is left";
    EXPECT_TRUE(stage.Stages().IsOver());
}

TEST(RacingTest, PrizeOfARemovedPlaceCanStillBeClaimed) {
    std::string newer = Changed(RaceData, R"("configVersion": 1)", R"("configVersion": 2)");
    // Renaming the key takes the list of opponents out of the race, so the new data name one prize
    // and no opponents.
    newer = Changed(newer, R"("stageBotConfigs")", R"("formerOpponents")");
    newer = Changed(newer, R"(,
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 50}]}},
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 20}]}}])",
                    "]");
    MemoryStore store;
    RacingStage stage(store);
    ASSERT_TRUE(stage.Start());
    stage.Win();
    // By minute 40 one opponent has arrived, which makes the player second. His prize of 50 coins
    // is then missing from the new data.
    stage.clock.Pass(40min);
    stage.Win();
    ASSERT_EQ(stage.Stages().GetRate(), 2);
    stage.Answer(Activated, newer);
    stage.OpenMainMenu();
    const int coins = stage.Coins();
    stage.Claim();
    EXPECT_EQ(stage.Coins(), coins + 100) << "removed place pays as much as the last place that is left";
    EXPECT_FALSE(stage.Stages().CheckAnyClaimableStage());
}

// --- With the game's servers

TEST(RacingTest, OpponentsHaveNamesOfOtherPlayers) {
    MemoryStore store;
    OnlineRace race(store);
    // Without a connection the search fails before the server is asked, so the failing answer
    // below is left for the second try.
    race.stage->device.isOnline = false;
    EXPECT_FALSE(race.FindsBots());
    race.stage->device.isOnline = true;
    race.server.Next("GET /token/player/random/", {.status = 500});
    ExpectError("Status: 500");
    EXPECT_FALSE(race.FindsBots());
    // A failed search leaves no opponents behind, and a stage does not start without them. The
    // third search shows that a failure does not block later ones.
    EXPECT_FALSE(race.stage->Stages().StartStage());
    EXPECT_TRUE(race.FindsBots());
    EXPECT_TRUE(race.stage->Stages().StartStage());
    // The empty name is kept as the server sent it; the wins follow after two blanks.
    EXPECT_EQ(race.stage->Places(), "player 0, Anna 0,  0, Ben 0");
    // The player's own name is looked up when it is asked for, so a change in the store shows at
    // once.
    store.SetString("CachedUserName", "Nila");
    EXPECT_EQ(race.stage->Stages().GetName(0), "Nila");
}

TEST(RacingTest, PlaceOfAnOfflineFinishIsDecidedOnceOnline) {
    MemoryStore store;
    const std::string rockets = RaceOf("SpaceMission");
    OnlineRace race(store, rockets);
    RacingStage& stage = *race.stage;
    race.FindsBots();
    stage.Stages().StartStage();
    stage.device.isOnline = false;
    // Two wins are enough, and the third must not move the finish. As long as the device is
    // offline the stage stays undecided.
    for (int wins = 0; wins < 3; ++wins, stage.clock.Pass(1min)) stage.Win();
    EXPECT_EQ(stage.Stages().State(), StageStarted);
    // This loss comes after the finish and so cannot take away the steps, though a space mission
    // would otherwise start again from 0.
    stage.Lose();
    // The race itself is long over when the player is back online. It must be kept all the same,
    // because a result is still open.
    stage.clock.Pass(std::chrono::days(30));
    stage.time.MarkTimeNotSyncedWithServer();
    stage.Answer(Finished, rockets);
    stage.OpenMainMenu();
    ASSERT_TRUE(stage.IsRunning());
    EXPECT_FALSE(stage.Stages().IsOver());

    stage.device.isOnline = true;
    stage.time.RefreshTimeSyncWithServer(NowTimeUnix());
    // The place goes by the time of the second win, about a minute after the start, and not by the
    // day on which the connection is back. That makes the player first.
    stage.Run(2);
    EXPECT_EQ(stage.Stages().State(), StageWon) << "place is decided while the menu stays open";
    const int coins = stage.Coins();
    stage.Claim();
    EXPECT_EQ(stage.Coins(), coins + 100);
    EXPECT_TRUE(stage.Stages().IsOver());
}

TEST(RacingTest, PhoneClockAheadDoesNotCostAPlace) {
    MemoryStore store;
    OnlineRace race(store);
    RacingStage& stage = *race.stage;
    race.FindsBots();
    stage.Stages().StartStage();
    // The phone is now three days ahead and nobody can correct it, so both wins are noted with a
    // wrong time.
    stage.time.MarkTimeNotSyncedWithServer();
    stage.device.isOnline = false;
    stage.clock.Pass(std::chrono::days(3));
    for (int wins = 0; wins < 2; ++wins) stage.Win();
    stage.Run(2);
    // Only one hour has truly passed since the wins. If the place went by the time of
    // reconnecting, the player would be second and get 50 coins.
    stage.clock.Pass(1h);  // another opponent has arrived by now
    stage.device.isOnline = true;
    // The server's time shows that the clock is three days ahead. With that taken off, the wins
    // fall right after the start and bring first place, while the raw time would put them after
    // the 20 hours without a win.
    stage.time.RefreshTimeSyncWithServer(NowTimeUnix() - 3 * 24 * 3600);
    stage.Run(2);
    const int coins = stage.Coins();
    stage.Claim();
    EXPECT_EQ(stage.Coins(), coins + 100);
}

TEST(RacingTest, SignalsEachConnectionChangeOnce) {
    MemoryStore store;
    OnlineRace race(store);
    std::vector<bool> told;
    // The connection object is held for the length of the test, as the signal is heard through it.
    const Connection connection = race.stage->Stages().server.OnConnectionChanged.Connect(
        {*race.stage->manager, [&told](bool isConnected) { told.push_back(isConnected); }});
    // The device is online at the beginning, so the first value is no change and is not told. Two
    // signals remain.
    for (const bool isOnline : {true, false, true}) {
        race.stage->device.isOnline = isOnline;
        race.stage->Run(3);
    }
    EXPECT_THAT(told, ElementsAre(false, true));
}

TEST(RacingTest, PhoneClockAheadDoesNotEndTheRace) {
    // Either the time is known to be unconfirmed, or the clock has jumped while the game still
    // takes it as confirmed. In neither case may the 30 days end the race.
    for (const bool isJustSet : {false, true}) {
        MemoryStore store;
        OnlineRace race(store);
        race.FindsBots();
        race.stage->Stages().StartStage();
        if (!isJustSet) race.stage->time.MarkTimeNotSyncedWithServer();
        race.stage->clock.Pass(std::chrono::days(30));
        EXPECT_FALSE(race.stage->Stages().IsOver());
        race.stage->OpenMainMenu();
        ASSERT_TRUE(race.stage->IsRunning());
        EXPECT_FALSE(race.stage->Stages().IsOver());
        // Even a request to finish does not make the game report the race to the server while its
        // end is not certain.
        race.stage->Race().Finish();
        race.stage->OpenMainMenu();
        EXPECT_THAT(race.stage->LiveOpsStage::server.heard, IsEmpty());
    }
}

TEST(RacingTest, LossIsShownOnceWhenTheServerTimeChanges) {
    MemoryStore store;
    OnlineRace race(store);
    RacingStage& stage = *race.stage;
    race.FindsBots();
    stage.Stages().StartStage();
    // One hour more than the 20 that may pass without a win, so the stage is lost.
    stage.clock.Pass(21h);
    int told = 0;
    // Opens the menu as a player would and counts how often the popup of the loss comes up over
    // the whole test.
    const auto look = [&] {
        stage.OpenMainMenu();
        stage.Run(1);
        told += bool(stage.manager->GetPopup<Popup_RacingStartNewStage>());
    };
    look();
    stage.time.RefreshTimeSyncWithServer(NowTimeUnix() - 5);  // this answer took longer
    look();
    EXPECT_EQ(told, 1);
    // The game starts anew on a phone whose clock is behind. Only some of the servers are known.
    const URLs all = ServiceLocator::Find<URLRepositoryService>().CurrentUrls();
    // Each round clears one address in a fresh copy of the full set, so exactly one of the two
    // servers is unknown.
    for (std::string URLs::* unknown : {&URLs::TessaloomLiveopsServer, &URLs::JWTServer}) {
        URLs urls = all;
        (urls.*unknown).clear();
        ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls(urls);
        // The time goes back by 20 hours, to one hour after the start, when the stage was not yet
        // lost. The right time then makes it lost again, but the player has already been told.
        stage.time.RefreshTimeSyncWithServer(NowTimeUnix() - 20 * 3600);
        stage.time.MarkTimeNotSyncedWithServer();
        look();
        stage.time.RefreshTimeSyncWithServer(NowTimeUnix());
        look();
        EXPECT_EQ(told, 1);
    }
}

// --- Without a server

// Players set their clock ahead to get more lives.
TEST(RacingTest, RaceContinuesAfterAWrongClockHadEndedIt) {
    // A race that was won to its end stays finished; one that ended because of the clock alone
    // must come back.
    for (const bool isWon : {false, true}) {
        MemoryStore store;
        {
            RacingStage stage(store);
            for (int stages = 0; isWon && stages < 2; ++stages) {
                stage.Start();
                DevOptions::Run("BoatRace", "WinStage");
                stage.Claim();
            }
            // After two won stages this start has no effect, since the race is over. In the other
            // case it begins the stage that the clock is going to end.
            stage.Start();
            if (!isWon) stage.clock.Pass(std::chrono::days(30));
            stage.Race().Finish();
            stage.OpenMainMenu();
            EXPECT_FALSE(stage.IsRunning());
        }
        // The restart brings the clock back to before the end of the race.
        RacingStage stage(store);
        ASSERT_EQ(stage.IsRunning(), !isWon);
        if (!isWon)
            EXPECT_FALSE(stage.Race().stored.isEventFinished.Get()) << "true end of the race will be shown, too";
    }
}

TEST(RacingTest, StageContinuesAfterAWrongClockHadLostIt) {
    MemoryStore store;
    {
        RacingStage stage(store);
        stage.Start();
        stage.Win();
        // Two days are more than the 20 hours without a win, but less than the rest of the race,
        // so the stage is lost while the race goes on.
        stage.clock.Pass(std::chrono::days(2));
        stage.OpenMainMenu();
        EXPECT_EQ(stage.Stages().State(), StageLost);
    }
    RacingStage stage(store);
    // The loss was seen with a clock that proved wrong, so it is taken back with the win still
    // counted. One more win is then enough.
    EXPECT_EQ(stage.Stages().State(), StageStarted);
    EXPECT_EQ(stage.Stages().Progress(), 1);
    stage.Win();
    EXPECT_EQ(stage.Stages().State(), StageWon);
}

// The start of a game without a server.
struct RacesOfTheCalendar : LiveOpsStage {
    // The calendar must replace the asset reader, the clock must be set and the levels unlocked
    // before the first look, because the look decides which race is offered.
    explicit RacesOfTheCalendar(KeyValueStore& owned, int week = 0) : LiveOpsStage(owned) {
        ServiceLocator::Replace<AssetReader>(races);
        clock.Pass(std::chrono::weeks(week));
        (*player)->profiler.SetLastUnlockedLevel(30);
        LookAtCalendar();
    }
    // Tells the player of races that are over.
    void LookAtCalendar() {
        // Can be called again in a running game after the clock has moved. Settling carries out
        // the starts and ends that the calendar asks for, and is needed once more after Finish for
        // the race to go.
        events.Initialize({});
        liveOps.Settle();
        if (!Race() || !Race()->stages.IsOver()) return;
        Race()->Finish();
        ++endsShown;
        liveOps.Settle();
    }
    // Null while no race is on, so callers check it first.
    Ptr<RacingEventController> Race() { return liveOps.Find<RacingEventController>(); }

    int endsShown = 0;
    // These members are ready before the constructor's body runs. The events refer to the calendar
    // and so are declared after it.
    CalendarOf races{{"BoatRace", "KartingRace", "SpaceMission"}};
    LocalBrisquelLiveOpsServerCommunicationPort calendar;
    EventLifeTimeManager events{calendar, liveOps, *assetManager, {.keys = "EventsLifeTime"}};
};

// Plays a month of one player, who begins each race and is told of its end a week later.
TEST(RacingTest, LocalCalendarOffersAllThreeRaces) {
    std::vector<std::string_view> races;
    MemoryStore store;
    for (int week = 0; week < 4; ++week) {
        // Each week is a new start of the game on the same store, so the ends of earlier races are
        // known to it.
        RacesOfTheCalendar stage(store, week);
        if (const auto race = stage.Race()) {
            races.push_back(NameOf(race->rules.type));
            // Setting the start time marks the race as begun without playing it. Without this mark
            // the race would count as one the player never joined.
            race->stored.firstStageStartTime.Set(race->stages.server.Now());
        }
    }
    // Four weeks give exactly three races, so one of the starts finds none, and no race comes
    // twice.
    EXPECT_THAT(races, testing::UnorderedElementsAre("BoatRace", "KartingRace", "SpaceMission"));
}

// The last end may be the true one, with a prize to claim.
TEST(RacingTest, RaceEndsAgainAfterAWrongClockHadEndedIt) {
    // The clock changes either under a running game, which then looks at the calendar again, or
    // between two starts of the game.
    for (const bool isLeftOpen : {false, true}) {
        MemoryStore store;
        std::optional<RacesOfTheCalendar> stage(std::in_place, store);
        stage->Race()->stored.firstStageStartTime.Set(stage->Race()->stages.server.Now());
        // Week 1 lies after the end of the race and week 0 within it. The end comes three times
        // with a return in between, and has to be shown each time.
        for (const int week : {1, 0, 1, 0, 1}) {
            if (isLeftOpen) {
                stage->clock.Pass(std::chrono::weeks(week == 0 ? -1 : 1));
                stage->LookAtCalendar();
            } else {
                stage.reset();
                stage.emplace(store, week);
            }
            // The number of the week is also the number of ends expected: one in week 1 and none
            // in week 0. The counter is set back for the next round.
            EXPECT_EQ(std::exchange(stage->endsShown, 0), week);
            // Back in week 0 the race must run again, though its end had been shown.
            EXPECT_EQ(bool(stage->Race()), week == 0);
        }
    }
}

TEST(RacingTest, SendsAnalyticsEvents) {
    MemoryStore store;
    std::vector<std::string> heard;
    // Keeps what begins with the name of the race, so other facts do not disturb the list.
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "BoatRace:"));
    for (int starts = 0; starts < 2; ++starts) {
        RacingStage stage(store);
        // The second start does nothing on purpose: the activation must be heard once for the race
        // and not once for each start.
        if (starts > 0) continue;
        AnalyticsManager::SetInitialized({*stage.manager, [] { return true; }});
        for (int stages = 0; stages < 2; ++stages) {
            stage.Start();
            // Three wins for both stages. The first needs two, and the one too many must leave no
            // trace in the list.
            for (int wins = 0; wins < 3; ++wins) stage.Win();
            stage.Claim();
        }
        EventManager& events = LiveOpsStage::Events();
        // What the player spends during a race is reported under its name. The three flags give
        // three boosters, and the last event gives the 900 coins but not the 5 moves.
        events.Propagate(LevelStartedWithBoosters({true, true, true}));
        events.Propagate(HammerPowerUpActivatedEvent());
        events.Propagate(LevelResumeWithExtraMoveEvent(5, 900));
    }
    EXPECT_THAT(heard,
                ElementsAre("BoatRace:EventActivation", "BoatRace:StageCounts:Stage1",
                            "BoatRace:StageRates:Stage1:Rate:1", "BoatRace:RewardSource:Zoror3.Game.CoinReward:100",
                            "BoatRace:RewardSource:Zoror3.Game.KeyReward:1", "BoatRace:StageCounts:Stage2",
                            "BoatRace:StageRates:Stage2:Rate:1", "BoatRace:RewardSource:Zoror3.Game.CoinReward:1000",
                            "BoatRace:LastStageClaimed", "BoatRace:Sink:Boosters:Rainbow",
                            "BoatRace:Sink:Boosters:DoubleBomb", "BoatRace:Sink:Boosters:TntRainbow",
                            "BoatRace:Sink:Powerups:HammerPowerUp", "BoatRace:Sink:Coins:GameOverResume:900"));
}

TEST(RacingTest, ClaimsAFinishedRaceThatThePlayerNeverBegan) {
    MemoryStore disk;
    RacingStage stage(disk);
    // The race was running when the stage was built, but no stage of it was started. Unlike a race
    // the player took part in, it is closed on the next visit to the menu without Finish being
    // called.
    stage.Answer(Finished, RaceData);
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.IsRunning());
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 9_r1"));
}

}  // namespace

}  // namespace Racing
