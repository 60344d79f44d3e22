#include <fmt/format.h>
#include <gmock/gmock.h>
#include <regex>

#include "board/model/LevelMemory.h"
#include "board/model/TileStack.h"
#include "board/model/kinds/Explosives.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/league/ObjectiveLeagueAnalytics.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/Contests.h"

namespace {

using namespace ObjectiveLeague;
using std::chrono::minutes;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

const std::string AddScore = "POST /token/player_event/leaderboard/update_score/";

// --- The server's tables

TEST(LeagueTablesTest, RankDecidesTheNextLeague) {
    using enum LeagueChange;
    using enum PlayerLeague;
    const ObjectiveLeagueRankLeagueChangesTable table{{{{1, 5}, Up}, {{3, 20}, Down}}};
    const struct {
        int rank;
        PlayerLeague league;
        LeagueChange change;
        PlayerLeague next;
    } cases[] = {{1, Gold, Up, Diamond},    {5, Diamond, StayUp, Diamond}, {6, Bronze, Down, Wood},
                 {6, Wood, StayDown, Wood}, {21, Silver, Stay, Silver},    {0, PlayerLeague(), Stay, Wood}};
    for (const auto& [rank, league, change, next] : cases) {
        EXPECT_EQ(table.GetChange(rank, league), change) << rank;
        EXPECT_EQ(LeagueUtility::CalculateNewLeague(league, change), next) << rank;
    }
}

TEST(LeagueTablesTest, RewardComesFromTheFirstRangeThatHasOne) {
    using enum PlayerLeague;
    const auto box = [](int coins) { return ObjectiveLeagueRewardBox{{SelectableReward{"CoinReward", coins}}}; };
    const ObjectiveLeagueRewardsTable table{
        {{{1, 3}, {{Wood, box(1)}, {Bronze, box(2)}}}, {{1, 10}, {{Wood, box(3)}, {Gold, box(4)}}}}};
    EXPECT_EQ(table.GetReward(3, Wood)->rewards.at(0).count, 1);
    EXPECT_EQ(table.GetReward(3, Gold)->rewards.at(0).count, 4);
    EXPECT_FALSE(table.GetReward(11, Gold));
    EXPECT_FALSE(table.GetReward(0, PlayerLeague()));
}

TEST(LeagueTablesTest, RewardMayBeForPlayersWithoutALeague) {
    ObjectiveLeagueRewardsTable table;
    EXPECT_TRUE(FromJson(R"({"rankRewards": [{"rankRange": {"maxRank": 9}, "leagues": [{"league": 0}]}]})", table));
    EXPECT_TRUE(table.GetReward(1, PlayerLeague()));
}

// --- A player's league

struct LeagueTest : testing::Test {
    explicit LeagueTest(std::string_view name = "DevodOvoziv") : event(AddLeague(game.server, name)) {
        game.server.secondsBetweenCounts = 600;
        AddRivals(game.server, event, 9, 100);
        game.Restart(game.services.store);
    }
    ObjectiveLeagueEventController& League() { return game.Find<ObjectiveLeagueEventController>(); }
    bool IsThere() { return bool(game.liveOps->Find<ObjectiveLeagueEventController>()); }
    void Earn(int points) { League().ChangeScore(points); }
    void Join(int points) {
        League().StartEvent();
        Earn(points);
        League().Join({});
        game.manager->ClosePopup(true);
    }
    // Loads the board. Returns true if the lobby may open.
    bool Load() {
        bool isLoaded = false, isAnswered = false;
        League().LoadLeaderboard({game.port, [&](ServerRequestingResult result) {
                                      isAnswered = true;
                                      isLoaded = result == ServerRequestingResult::Success;
                                  }});
        game.RunUntil([&] { return isAnswered; });
        return isLoaded && League().IsRunning();
    }
    void WaitUntilSent() {
        game.RunUntil([this] { return event.participants.at(&game.Me()).score == League().Score(); });
    }
    void EndEvent(minutes later) {
        game.Pass(std::chrono::seconds(event.end - game.server.time) + later);
        game.AskForEvents();
    }
    int Coins() { return game.player->profiler.CoinCount(); }

    OnlineEvents game;
    gameserver::Event& event;
};

TEST_F(LeagueTest, PlayerJoinsWithEnoughPointsAndGetsAReward) {
    const int coins = Coins();
    Earn(50);
    EXPECT_EQ(League().Score(), 0) << "points do not count before the league is started";
    League().StartEvent();
    Earn(19);
    EXPECT_FALSE(League().CanJoin());
    EXPECT_FLOAT_EQ(League().JoinProgress(), 0.95f);
    League().Join({});
    EXPECT_EQ(Coins(), coins);
    Earn(6);
    EXPECT_THAT(game.server.Asked(AddScore), IsEmpty());
    for (int taps = 0; taps < 2; ++taps) League().Join({});
    EXPECT_EQ(Coins(), coins + 100);
    game.RunUntil([this] { return event.participants.at(&game.Me()).score == 25; });
}

TEST_F(LeagueTest, NewMemberStaysInTheLeagueBeforeHeIsRanked) {
    Join(30);
    EXPECT_TRUE(Load());
    EXPECT_EQ(League().Leaderboard().PlayerPosition, -1);
    EXPECT_EQ(League().Places().mine->score, 30);
    EXPECT_EQ(League().Places().mine->rank, 0);
    game.Pass(minutes(10));
    EXPECT_TRUE(Load());
    EXPECT_EQ(League().Places().mine->rank, 8);
    event.participants.erase(&game.Me());
    event.participants[&game.Me()] = {};
    game.Pass(minutes(10));
    EXPECT_FALSE(Load()) << "player who has vanished from the board is out of the league";
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
}

TEST_F(LeagueTest, EmptyBoardDoesNotRemoveThePlayer) {
    Join(95);
    WaitUntilSent();
    game.Pass(minutes(10));
    ASSERT_TRUE(Load());
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/",
                     {.status = 200, .body = R"({"player_rank_data": [], "position": -1, "score": 0})"});
    EXPECT_TRUE(Load());
    EXPECT_TRUE(Load());
    EXPECT_EQ(League().Places().mine->rank, 2);
}

// After wins without a connection, lost answers and a restart, the server must have exactly the points that were
// earned.
TEST_F(LeagueTest, PointsCountOnceAfterLostAnswers) {
    Join(30);
    WaitUntilSent();
    const GameServer::Script offline{.status = 503}, answerIsLost{.body = "null"};
    for (const GameServer::Script& failure : {offline, answerIsLost}) {
        game.server.Next(AddScore, failure);
        Earn(5);
        game.Run(0.2f);
        Earn(1);
    }
    WaitUntilSent();
    EXPECT_EQ(League().Score(), 42);
    game.server.Next(AddScore, offline);
    Earn(5);
    game.Restart(game.services.store);
    WaitUntilSent();
    EXPECT_EQ(League().Score(), 47);
}

TEST_F(LeagueTest, ScoreIsSentAtGrowingIntervalsWhileOffline) {
    Join(30);
    WaitUntilSent();
    game.server.requests.clear();
    game.server.Next(AddScore, {.status = 503, .times = GameServer::Always});
    Earn(5);
    const auto attemptsWithin = [this](float seconds) {
        game.Run(seconds);
        return game.server.Asked(AddScore).size();
    };
    EXPECT_EQ(attemptsWithin(0.9f), 1u);
    EXPECT_EQ(attemptsWithin(1), 2u);
    EXPECT_EQ(attemptsWithin(2), 3u);
    EXPECT_EQ(attemptsWithin(90), 7u);
    game.lines->time->MarkTimeNotSyncedWithServer();
    EXPECT_EQ(attemptsWithin(0.5f), 8u) << "score is sent at once when the phone wakes up";
}

TEST_F(LeagueTest, PlayerIsToldWhyTheBoardCannotLoad) {
    Join(30);
    WaitUntilSent();
    int loaded = 0;
    const std::string board = "GET /token/player_event/" + event.repetition + "/leaderboard/";
    const Delegate<> open(game.port, [&loaded] { ++loaded; });
    game.server.Next(board, {.status = 503});
    for (int taps = 0; taps < 2; ++taps) League().LoadLobby(open);
    EXPECT_TRUE(game.IsOpen<Popup_WaitBox>());
    game.RunUntil([this] { return game.IsOpen<Popup_ConfirmBox>(); });
    EXPECT_FALSE(game.IsOpen<Popup_WaitBox>());
    EXPECT_EQ(game.TakeMessage(), "You are not connected to the internet.") << "player is told that he is offline";
    game.RunUntil([&loaded] { return loaded == 1; });
    ExpectError("Status: 500");
    game.server.Next(board, {.status = 500});
    League().LoadLobby(open);
    game.RunUntil([this] { return game.IsOpen<Popup_ConfirmBox>(); });
    EXPECT_EQ(game.TakeMessage(), Localized("Message/Network/ServerError"));
    game.Run(1);
    EXPECT_EQ(loaded, 1);
}

TEST_F(LeagueTest, WonLevelCreditsPointsCountedBeforeTheWin) {
    const auto play = [](LevelResult result) {
        EventManager& events = ServiceLocator::Find<EventManager>();
        LevelMemory memory;
        TileStack tiles;
        Bomb bomb;
        TNTBarrel barrel;
        events.Propagate(LevelStartedEvent({}));
        events.Propagate(LevelStartResourceConsumingEvent());
        for (Tile* made : std::initializer_list<Tile*>{&bomb, &barrel})
            events.Propagate(TileGeneratedEvent(tiles, *made));
        events.Propagate(LevelEndedEvent(result));
        events.Propagate(TileGeneratedEvent(tiles, bomb));
    };
    play(LevelResult::Win);
    EXPECT_EQ(League().Credited(), std::nullopt);
    League().StartEvent();
    play(LevelResult::Lose);
    EXPECT_EQ(League().Score(), 0);
    play(LevelResult::Win);
    EXPECT_EQ(League().Credited(), 6);
    EXPECT_EQ(League().Score(), 6);
    ServiceLocator::Find<EventManager>().Propagate(LevelStartedEvent({}));
    EXPECT_EQ(League().Credited(), std::nullopt) << "credited points are cleared when the next level starts";
}

TEST_F(LeagueTest, LeagueClosesAfterTheEndWithoutEnoughPoints) {
    League().StartEvent();
    Earn(19);
    game.Pass(std::chrono::seconds(event.end - game.server.time));
    Earn(5);
    EXPECT_EQ(League().Score(), 19);
    game.AskForEvents();
    game.OpenMainMenu();
    gameserver::AddRivals(game.server, event, 2, 8);
    game.Pass(minutes(30));
    game.Restart(game.services.store);
    game.Run(1);
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
    game.RunUntil([this] { return event.participants.at(&game.Me()).isClosed; });
}

// A player who has joined on another phone continues on this one, and gets his prize even if he first starts it after
// the end.
TEST_F(LeagueTest, NewPhoneRestoresMembershipAndScore) {
    League().Stored().isPlaceKnown.When(false).Set(false);
    const MemoryStore newPhone = game.services.store;
    event.participants[&game.Me()] = {.joinTime = event.start, .score = 95, .countedScore = 95};
    for (const bool isAfterTheEnd : {false, true}) {
        if (isAfterTheEnd) EndEvent(minutes(30));
        MemoryStore store = newPhone;
        game.Restart(store);
        EXPECT_TRUE(Load());
        EXPECT_EQ(League().Score(), 95);
        EXPECT_EQ(League().CanClaimEventReward(), isAfterTheEnd);
        game.Restart(game.services.store);
    }
}

TEST_F(LeagueTest, NewPhoneRestoresMembershipAfterAFailedRequest) {
    League().Stored().isPlaceKnown.When(false).Set(false);
    MemoryStore newPhone = game.services.store;
    event.participants[&game.Me()] = {.joinTime = event.start, .score = 95, .countedScore = 95};
    game.server.Next("GET /token/player_event/r-DevodOvoziv/leaderboard/", {.status = 503});
    game.Restart(newPhone);
    game.RunUntil([this] { return League().Stored().isJoined.Get(); });
    game.Restart(game.services.store);
}

TEST_F(LeagueTest, MembershipOnAnotherPhoneIsRequestedAgainAfterTheEnd) {
    game.RunUntil([this] { return League().Stored().isPlaceKnown.When(false).Get(); });
    event.participants[&game.Me()] = {.joinTime = event.start, .score = 95};
    EndEvent(minutes(30));
    game.Restart(game.services.store);
    game.RunUntil([this] { return League().Stored().isJoined.Get(); });
}

// The game asks before the server has made the final board, or only after the event has closed.
TEST_F(LeagueTest, NewPhoneRequestsMembershipUntilTheFinalBoardIsReady) {
    const std::string request = "GET /token/player_event/r-DevodOvoziv/leaderboard/history/";
    const MemoryStore newPhone = game.services.store;
    event.participants[&game.Me()] = {.joinTime = event.start, .score = 95};
    EndEvent(minutes(30));
    for (const int weeks : {0, 2}) {
        game.Pass(std::chrono::weeks(weeks));
        MemoryStore store = newPhone;
        if (weeks == 0) game.server.Next(request, {.body = R"({"player_rank_data": [], "position": -1})"});
        game.Restart(store);
        game.Run(1);
        if (weeks == 0) {
            EXPECT_TRUE(IsThere());
            EXPECT_FALSE(League().Stored().isJoined.Get());
            game.server.Next(request, {.late = 3});
            game.Restart(store);
            game.OpenMainMenu();
            EXPECT_FALSE(Scenes::FindNode("fierySprintButton"));
            game.Pass(std::chrono::seconds(3));
        }
        game.RunUntil([this] { return League().Stored().isJoined.Get(); });
        if (weeks == 0) game.RunUntil([] { return bool(Scenes::FindNode("fierySprintButton")); });
        EXPECT_TRUE(Load());
        EXPECT_TRUE(League().CanClaimEventReward());
        game.Restart(game.services.store);
    }
}

// Anna has just earned points on her old phone, and no board shows them yet.
TEST_F(LeagueTest, RestoredPlayerGetsPrizeForPointsNotYetRanked) {
    event.participants[&game.server.Player("anna")] = {.joinTime = event.start, .score = 95};
    game.RestoreGameOf("anna");
    game.Run(1);
    EXPECT_FALSE(League().Stored().isJoined.Get());
    EndEvent(minutes(30));
    game.Restart(game.services.store);
    ASSERT_TRUE(IsThere());
    game.RunUntil([this] { return League().Stored().isJoined.Get(); });
    EXPECT_TRUE(Load());
    EXPECT_TRUE(League().HasEventReward());
}

TEST_F(LeagueTest, RestoredPlayerIsInTheLeagueWithoutARestart) {
    event.participants[&game.server.Player("anna")] = {.joinTime = event.start, .score = 95};
    game.RestoreGameOf("anna");
    game.Run(1);
    EndEvent(minutes(30));
    game.OpenMainMenu();
    game.RunUntil([this] { return League().Stored().isJoined.Get(); });
}

// Somebody else has played the league to its end on this phone, and has taken his own prize.
TEST_F(LeagueTest, LeagueFinishedByAnotherReturnsForTheRestoredPlayer) {
    gameserver::Player& anna = game.server.Player("anna");
    event.participants[&anna] = {.joinTime = event.start, .score = 98};
    Join(95);
    WaitUntilSent();
    EndEvent(minutes(30));
    ASSERT_TRUE(Load());
    League().ClaimEventReward({});
    game.OpenMainMenu();
    ASSERT_FALSE(IsThere());
    game.RestoreGameOf("anna");
    ASSERT_TRUE(IsThere());
    EXPECT_TRUE(Load());
    EXPECT_TRUE(League().CanClaimEventReward() && League().HasEventReward());
    EXPECT_FALSE(event.participants.at(&anna).isClosed);
}

// Anna is on no board yet. That must not end the league for the player who used this phone before.
TEST_F(LeagueTest, TwoPlayersOnOnePhoneHaveSeparateProgress) {
    const std::string me = game.Me().globalId;
    Join(95);
    WaitUntilSent();
    game.Pass(minutes(10));
    ASSERT_TRUE(Load());
    League().Stored().currentGroupReward.Set(1);
    game.device.isOnline = false;
    Earn(3);
    game.device.isOnline = true;
    game.server.Player("anna");
    game.RestoreGameOf("anna");
    EXPECT_EQ(League().Score(), 0);
    Join(30);
    EXPECT_TRUE(Load());
    EXPECT_EQ(League().Stored().currentGroupReward.Get(), 0);
    game.RestoreGameOf(me);
    EXPECT_TRUE(Load());
    EXPECT_EQ(League().Score(), 98);
    EXPECT_EQ(League().Stored().currentGroupReward.Get(), 1);
}

TEST_F(LeagueTest, PrizeSurvivesServerDataWithoutPrizes) {
    Join(95);
    WaitUntilSent();
    const std::string sound = event.ownKeys;
    const int coins = Coins();
    ExpectError("'rewardsTable' and 'groupRewards' contain no prizes");
    for (const std::string& keys : {std::regex_replace(sound, std::regex("rewardsTable"), "other"), sound}) {
        event.ownKeys = keys;
        EndEvent(minutes(30));
        game.OpenMainMenu();
        if (IsThere() && Load()) League().ClaimEventReward({});
    }
    EXPECT_GT(Coins(), coins);
}

TEST_F(LeagueTest, BoardIsNotRequestedWhileTheServerCounts) {
    Join(95);
    WaitUntilSent();
    EndEvent(minutes(29));
    game.server.requests.clear();
    EXPECT_TRUE(Load());
    EXPECT_THAT(game.server.requests, IsEmpty());
    EXPECT_THAT(League().Places().all, IsEmpty());
    EXPECT_EQ(League().GetCalculatingRemainedTime(), minutes(1));
    EXPECT_FALSE(League().CanClaimEventReward());
    game.Pass(minutes(1));
    EXPECT_TRUE(Load());
    EXPECT_TRUE(League().CanClaimEventReward());
    EXPECT_TRUE(League().HasEventReward());
    EXPECT_EQ(League().Leaderboard().PlayerPosition, 2);
    EXPECT_EQ(League().GetLeagueChangeAtRank(2), LeagueChange::Up);
}

TEST_F(LeagueTest, FinalScoreIsTheRankedScore) {
    Join(95);
    WaitUntilSent();
    game.server.Next(AddScore, {.status = 503, .times = GameServer::Always});
    Earn(5);
    EXPECT_EQ(League().Score(), 100);
    EndEvent(minutes(30));
    EXPECT_TRUE(Load());
    EXPECT_EQ(League().Score(), 95);
    EXPECT_EQ(League().Places().mine->score, 95);
}

TEST_F(LeagueTest, PlayerIsOutIfMissingFromTheFinalBoard) {
    Join(30);
    event.participants.at(&game.Me()).score.reset();
    EndEvent(minutes(30));
    event.participants.at(&game.Me()).score.reset();
    EXPECT_FALSE(Load());
}

TEST_F(LeagueTest, UnfinishedFinalBoardCostsNoPrize) {
    Join(95);
    WaitUntilSent();
    EndEvent(minutes(30));
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/history/",
                     {.status = 200, .body = R"({"player_rank_data": [], "position": -1, "score": 0})"});
    EXPECT_FALSE(Load());
    EXPECT_TRUE(Load());
    EXPECT_TRUE(League().HasEventReward());
}

TEST_F(LeagueTest, LeagueEndsIfPointsNeverReachedTheServer) {
    game.server.Next(AddScore, {.status = 503, .times = GameServer::Always});
    Join(95);
    EndEvent(minutes(30));
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/history/",
                     {.status = 200, .body = R"({"player_rank_data": [], "position": -1, "score": 0})"});
    EXPECT_FALSE(Load());
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
}

TEST_F(LeagueTest, LeagueEndsIfTheServerHasDeletedItsFinalBoard) {
    Join(95);
    WaitUntilSent();
    game.Pass(std::chrono::seconds(event.terminated - game.server.time + 1));
    game.AskForEvents();
    for (const int status : {500, 429, 408, 404}) {
        game.OpenMainMenu();
        ASSERT_TRUE(IsThere());
        game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/history/",
                         {.status = status, .body = "{}"});
        if (status != 408) ExpectError(fmt::format("Status: {}", status));  // that one is only a warning
        EXPECT_FALSE(Load());
    }
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
}

TEST_F(LeagueTest, SeenFinalBoardBringsPrizeAfterTheServerDeletesIt) {
    Join(95);
    WaitUntilSent();
    game.Pass(std::chrono::seconds(event.terminated - game.server.time + 1));
    game.AskForEvents();
    game.OpenMainMenu();
    ASSERT_TRUE(Load());
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/history/",
                     {.status = 404, .body = "{}"});
    ExpectError("Status: 404");
    EXPECT_FALSE(Load());
    EXPECT_TRUE(League().CanClaimEventReward());
}

// The final board is empty until the server has computed it.
TEST_F(LeagueTest, EarlyRequestForFinalBoardDoesNotEndTheLeague) {
    Join(30);
    WaitUntilSent();
    game.Pass(minutes(10));
    ASSERT_TRUE(Load());
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/history/",
                     {.status = 200, .body = R"({"player_rank_data": [], "position": -1})", .times = 9});
    game.lines->time->MarkTimeNotSyncedWithServer();
    game.services.clock.Pass(std::chrono::days(9));
    EXPECT_TRUE(Load()) << "current board is loaded while the device's clock is ahead";
    EXPECT_EQ(League().Leaderboard().PlayerPosition, 8);

    game.Pass(std::chrono::seconds(event.end - game.server.time - 1));
    game.server.Next(AddScore, {.late = 2});
    Earn(5);
    bool isAnswered = false;
    League().LoadLeaderboard({game.port, [&isAnswered](ServerRequestingResult) { isAnswered = true; }});
    game.Run(0.2f);
    game.Pass(std::chrono::seconds(2));
    game.RunUntil([&isAnswered] { return isAnswered; });
    EXPECT_TRUE(League().IsRunning()) << "league goes on if its end comes during a request";
}

TEST_F(LeagueTest, PointsCountWhileDeviceClockIsAhead) {
    League().StartEvent();
    Earn(15);
    game.lines->time->MarkTimeNotSyncedWithServer();
    game.services.clock.Pass(std::chrono::days(9));
    Earn(10);
    League().Join({});
    game.Restart(game.services.store);
    ASSERT_TRUE(IsThere());
    WaitUntilSent();
    EXPECT_EQ(League().Score(), 25);
}

TEST_F(LeagueTest, WrongServerTimeDoesNotEndTheLeague) {
    Join(30);
    WaitUntilSent();
    game.Pass(minutes(10));
    ASSERT_TRUE(Load());
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/history/",
                     {.status = 200, .body = R"({"player_rank_data": [], "position": -1})"});
    game.lines->time->RefreshTimeSyncWithServer(event.end + 24 * 3600);
    Load();
    League().ClaimEventReward({});
    game.lines->time->RefreshTimeSyncWithServer(game.server.time);
    EXPECT_TRUE(Load());
    EXPECT_EQ(League().Leaderboard().PlayerPosition, 8);
}

TEST_F(LeagueTest, LeagueFirstSeenAfterItsEndIsNotReportedAsActivated) {
    const PersistentBool isActivationSent(League().Stored().isActivationSentKey);
    EXPECT_TRUE(isActivationSent.Get());
    isActivationSent.Set(false);
    EndEvent(minutes(30));
    game.Restart(game.services.store);
    EXPECT_FALSE(isActivationSent.Get());
}

struct HeardAnalytics : IAnalyticsProvider {
    explicit HeardAnalytics(std::vector<std::string>& heard) : heard(heard) {}
    void SendAnalytics(const AnalyticsDataBase& told) override {
        if (const auto step = As<AnalyticsData_ObjectiveLeague>(told)) heard.push_back(step->DefaultActivityName());
        EXPECT_THAT(told.DesignEvents(), IsEmpty());
    }
    std::vector<std::string>& heard;
};

struct CropLeagueTest : LeagueTest {
    CropLeagueTest() : LeagueTest("DizudaRiro") {}
};

// The player is second in the silver league. His group has 500 points, which is enough for its first reward.
TEST_F(CropLeagueTest, AllPrizesAreGivenOnceIfTheGameIsKilled) {
    std::vector<std::string> heard;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardAnalytics>(heard));
    AnalyticsManager::SetInitialized({game.port, [] { return true; }});
    Join(95);
    WaitUntilSent();
    EndEvent(minutes(30));
    const int coins = Coins();
    const MemoryStore owned = game.services.store;
    int givenTimes = 0;
    for (int writes = 0; writes < 6; ++writes) {
        DyingStore dying(owned, writes);
        game.Restart(dying);
        ASSERT_TRUE(Load());
        EXPECT_TRUE(League().CanClaimGroupReward());
        for (int taps = 0; taps < 2; ++taps) League().ClaimEventReward({});
        event.participants.at(&game.Me()).isClosed = false;
        MemoryStore found = dying.disk;
        game.Restart(found);
        const bool isGiven = Coins() == coins + 50 + 900;
        givenTimes += isGiven;
        EXPECT_TRUE(isGiven || Coins() == coins) << "game killed at write " << writes;
        EXPECT_EQ(IsThere(), !isGiven);
        event.participants.at(&game.Me()).isClosed = false;
        game.Restart(game.services.store);
    }
    EXPECT_GT(givenTimes, 0);
    EXPECT_LT(givenTimes, 6);
    EXPECT_THAT(std::vector(heard.begin(), heard.begin() + 7),
                ElementsAre("DizudaRiro:Activation", "DizudaRiro:Start", "DizudaRiro:Collect:95", "DizudaRiro:Join",
                            "DizudaRiro:Finished", "DizudaRiro:GroupRewardClaimed:0", "DizudaRiro:Claimed:2,Silver"));
    EXPECT_EQ(heard.back(), "DizudaRiro:Closed");
}

TEST_F(CropLeagueTest, FinalBoardWithoutTheLeagueCostsNoPrize) {
    Join(95);
    WaitUntilSent();
    EndEvent(minutes(30));
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/history/", {.without = "/league"});
    EXPECT_FALSE(Load());
    EXPECT_FALSE(League().CanClaimEventReward());
    EXPECT_TRUE(Load());
    EXPECT_TRUE(League().HasEventReward());
}

TEST_F(CropLeagueTest, GroupRewardsAreClaimedOneByOne) {
    Join(2000);
    WaitUntilSent();
    game.Pass(minutes(10));
    ASSERT_TRUE(Load());
    const int coins = Coins();
    for (const int expected : {50, 200, 200}) {
        League().ClaimGroupReward({});
        game.manager->ClosePopup(true);
        EXPECT_EQ(Coins(), coins + expected);
    }
    EXPECT_EQ(League().CurrentGroupReward()->score, 4000);
}

TEST_F(LeagueTest, MockServerReplacesTheRealOne) {
    DevOptions::Run("Fiery Sprint", "Set Score", {"25"});
    DevOptions::Run("Bumper Crop", "Set Score", {"90"});
    EXPECT_EQ(League().Score(), 25);
    DevOptions::Run("Fiery Sprint", "Use Mock Server");
    game.server.requests.clear();
    League().Join({});
    const auto load = [this] {  // some of the answers are failures on purpose
        for (int tries = 0; tries < 30 && !Load(); ++tries) continue;
    };
    load();
    EXPECT_THAT(League().Leaderboard().Players, SizeIs(34));
    EXPECT_EQ(League().Score(), 25);
    DevOptions::Run("Fiery Sprint", "Toggle send Negative");
    while (League().IsRunning()) Load();
    EXPECT_THAT(game.server.requests, IsEmpty());
    DevOptions::Run("Fiery Sprint", "Reset");
    EXPECT_FALSE(League().IsRunning());
    EXPECT_EQ(League().Score(), 0);

    const std::string madeUpScore = League().Data().GetId() + "_MOCK_SERVER_SCORE";
    EXPECT_EQ(game.services.store.GetInt(madeUpScore), 25);
    DevOptions::Run("Fiery Sprint", "Use Real Server");
    DevOptions::Run("Fiery Sprint", "Reset Mock Server");
    EXPECT_EQ(game.services.store.GetInt(madeUpScore), 0);
}

}  // namespace
