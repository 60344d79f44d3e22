/*
 * Plays contests against a simulated server and compares the badges, ranks and prizes on the phone
 * with what the server holds. ContestTest builds the game with an archery contest and offers
 * helpers that play levels by propagating their events; the derived fixtures start from a team
 * contest or from a phone first used after the end. The usual path is Win(), WaitUntilSent(),
 * PassTheEnd(), game.AskForEvents(), LoadBoards() and ClaimPrizes(), in that order: without new
 * event data after the end, the contest stays in its calculating phase and shows no boards. The
 * key-value store carries progress over game.Restart().
 */
#include <gmock/gmock.h>
#include <limits>
#include <nlohmann/json.hpp>
#include <regex>

#include "clan/client/ClanController.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Json.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "liveops/events/contest/ContestEventController.h"
#include "server/ITimeManager.h"
#include "shell/data/LevelManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/Contests.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using namespace Contest;
using std::chrono::minutes;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

const std::string PlayersScore = "POST /token/player_event/leaderboard/update_score/";

// The player is in a level of the campaign, or in one of another feature.
struct ContestPlace : GameTransitionManager {
    void GoToLevel(BoardConfig&, int) override {}
    bool IsInCampaign() const override { return isInCampaign; }
    bool IsInMap() const override { return false; }
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool, Delegate<>) override {}

    bool isInCampaign = true;
};

// A contest on a server that computes its board every ten minutes. The campaign has a normal level, a hard one, a very
// hard one, and one that can be played as a challenge.
struct ContestTest : testing::Test {
    // Leaves the start of the game to SetUp(), so that a derived fixture can first put teams on
    // the server. The LevelManager is an optional because it is built here, after the level
    // settings are registered.
    explicit ContestTest(gameserver::Event& (*add)(gameserver::World&) = gameserver::AddArchery)
        : event(add(game.server)) {
        levelSettings->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
        levels.emplace();
        game.services.assets.texts["levels/contest1"] = R"({"levelConfig": {"difficultyLevel": "Normal"}})";
        game.services.assets.texts["levels/contest2"] = R"({"levelConfig": {"difficultyLevel": "Hard"}})";
        game.services.assets.texts["levels/contest3"] = R"({"levelConfig": {"difficultyLevel": "VeryHard"}})";
        game.services.assets.texts["levels/contest4"] = R"({"challengeLevelConfig": {"challengeMoveCount": 5}})";
        std::vector<ResourceBoardConfigAsset> files(4);
        // Index i gets the file numbered i + 1, so ChooseLevel(0) selects the normal level of
        // contest1 and ChooseLevel(3) the challenge of contest4.
        for (int i = 0; i < 4; ++i) files[i].resourcePath = "levels/contest" + std::to_string(i + 1);
        levels->SetLevels(std::move(files));
        for (Service* service : std::initializer_list<Service*>{&levelFiles, &*levels, &place})
            ServiceLocator::Register(*service);
        game.server.secondsBetweenCounts = 600;
    }
    // The player joins the event in its first minute.
    void SetUp() override { game.Restart(game.services.store); }

    ContestEventController& Find() { return game.Find<ContestEventController>(); }
    bool IsThere() { return bool(game.liveOps->Find<ContestEventController>()); }
    static EventManager& Events() { return ServiceLocator::Find<EventManager>(); }
    void ChooseLevel(int level) { game.player->profiler.SetLastUnlockedLevel(level); }
    // A try that is really played sends both events. WinWithoutAMoveCounts sends just the first,
    // for a level won before any move.
    static void Begin() {
        Events().Propagate(LevelStartedEvent({}));
        Events().Propagate(LevelStartResourceConsumingEvent());
    }
    static void End(LevelResult result) { Events().Propagate(LevelEndedEvent(result)); }
    static void Lose() {
        Begin();
        End(LevelResult::Lose);
        Events().Propagate(LevelGaveUpEvent());
    }
    // Returns -1 if no badges were credited at all, which differs from a win worth 0.
    int Win() {
        Begin();
        End(LevelResult::Win);
        return Find().Credited().value_or(-1);
    }
    // Runs the game until the request is answered. The callback writes to a local variable, so the
    // method must not return before that.
    bool LoadBoards() {
        std::optional<ServerRequestingResult> answer;
        Find().LoadBoards({game.port, [&answer](ServerRequestingResult result) { answer = result; }});
        game.RunUntil([&answer] { return answer.has_value(); });
        return answer == ServerRequestingResult::Success;
    }
    // Empty until the server has received a score. The player must have joined the event, as at()
    // throws if he is not among the participants.
    std::optional<int> Counted() { return event.participants.at(&game.Me()).score; }
    // An empty score equals no number, so with 0 badges on the phone this still waits for a score
    // to arrive. Call it after a win.
    void WaitUntilSent() {
        game.RunUntil([this] { return Counted() == Find().Badges(); });
    }
    // Moves to the exact second of the end. The contest is then still calculating until
    // game.AskForEvents() brings the final phase.
    void PassTheEnd() { game.Pass(std::chrono::seconds(event.end - game.server.time)); }
    int Coins() { return game.player->profiler.CoinCount(); }

    // Comes before the event, which is a reference into its server.
    OnlineEvents game;
    gameserver::Event& event;
    ContestPlace place;
    LevelCatalogue levelFiles;
    std::unique_ptr<AuthoredConfiguration> levelSettings =
        ::Load<AuthoredConfiguration>("configurations/LevelsAndTask");
    std::optional<LevelManager> levels;
};

// --- Archery

TEST_F(ContestTest, HarderLevelsAndWinStreaksBringMoreBadges) {
    std::vector<int> earned;
    struct Missions : Living {
        explicit Missions(std::vector<int>& heard) : heard(heard) {}
        void OnEarned(const ArcheryBadgesEarnedEvent& badges) { heard.push_back(badges.EarnedCount); }
        std::vector<int>& heard;
        Hears<ArcheryBadgesEarnedEvent> archery{*this, &Missions::OnEarned};
    } missions(earned);
    // The streak multiplies the badges by 1, then 2, then 3, and stays there: the fourth win gives
    // 3 * 3 = 9, the fifth 4 * 3 = 12. A loss sets the multiplier back to 1. Lost tries are kept
    // for the level even after a win: with one loss level 0 gives 1 badge, and with its second
    // loss, in the next case, it gives 2.
    const struct {
        int level, losses, expected;
    } cases[] = {{0, 0, 1}, {0, 0, 1 * 2}, {1, 0, 2 * 3}, {2, 0, 3 * 3}, {3, 0, 4 * 3},
                 {0, 1, 1}, {0, 1, 2},     {1, 5, 5},     {3, 2, 5}};
    int total = 0;
    for (const auto& [level, losses, expected] : cases) {
        ChooseLevel(level);
        for (int tries = 0; tries < losses; ++tries) Lose();
        EXPECT_EQ(Find().Available(), expected) << "badges available in level " << level;
        Begin();
        EXPECT_EQ(Find().AtStake(), expected);
        End(LevelResult::Win);
        EXPECT_EQ(Find().AtStake(), 0);
        EXPECT_EQ(Find().Credited(), expected);
        EXPECT_EQ(earned.back(), expected);
        EXPECT_EQ(Find().Badges(), total += expected);
    }
    // The last case was a single win after two losses, so the next win would count double. A level
    // outside the campaign must leave that streak as it is.
    EXPECT_EQ(Find().Multiplier(), 2);
    place.isInCampaign = false;
    EXPECT_EQ(Find().Available(), 0);
    EXPECT_EQ(Win(), -1) << "level of another feature credits no badges";
    EXPECT_EQ(Find().Multiplier(), 2);
    EXPECT_EQ(Find().Badges(), total);
}

// No error is logged, as the server may leave out difficulties.
TEST_F(ContestTest, DifficultyWithoutConditionsUsesTheFirstOnes) {
    Json data = gameserver::FromText(event.ownKeys);
    Json& conditions = data["badgeEarningFormula"]["levelDifficultyConditions"];
    // Keeps the entry that gives 2 badges for a hard level. Level 3 is a challenge and finds no
    // entry of its own, so the first one left applies: 2 badges instead of 4.
    conditions = Json::array({conditions[1]});
    event.ownKeys = JsonText(data);
    game.Restart(game.services.store);
    ChooseLevel(3);
    EXPECT_EQ(Win(), 2);
}

TEST_F(ContestTest, LevelsOfTheNeighborhoodChallengeBringBadges) {
    NeighborhoodChallengeManager challenge({}, {});
    ServiceLocator::Register(challenge);
    challenge.SetScreen(place);
    // The level is outside the campaign but still counts, as the challenge has selected it. Index
    // 1 is the hard level: 2 badges, or 3 after two losses.
    place.isInCampaign = false;
    game.player->profiler.SetNeighborhoodChallengeSelectedLevel(1);
    for (int tries = 0; tries < 2; ++tries) Lose();
    EXPECT_EQ(Win(), 3) << "level is hard and was lost twice";
}

TEST_F(ContestTest, SendsAnalyticsEvents) {
    std::vector<std::string> heard;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "Archery"));
    AnalyticsManager::SetInitialized({game.port, [] { return true; }});
    // Starts the game again with the provider in place, so that it hears the activation. The loss
    // sends no fact of its own, but the next win counts as 1 again.
    game.Restart(game.services.store);
    Win();
    Win();
    Lose();
    Win();
    EXPECT_THAT(heard, ElementsAre("Archery:EventActivation", "Archery:WinStreakCount:1", "Archery:WinStreakCount:2",
                                   "Archery:WinStreakCount:1"));
}

TEST_F(ContestTest, LevelCountsAsLostIfTheGameIsKilled) {
    Win();
    const MemoryStore owned = game.services.store;
    std::vector<int> badges;
    // The number says how many writes reach the disk. With 0 the level leaves no trace: 1 badge,
    // streak 1. With 1 it is stored as lost: 1 badge, streak 0, one lost try. With 2 the win is
    // there: 1 + 2 = 3 badges, streak 2, no lost try. So the loss is written when the level
    // starts, and the win takes it back.
    for (int writes = 0; writes < 3; ++writes) {
        MemoryStore before = owned;
        game.Restart(before);
        DyingStore dying(before, writes);
        // Replaced after the restart, so that the writes of the start are not counted.
        ServiceLocator::Replace<KeyValueStore>(dying);
        Win();
        MemoryStore found = dying.disk;
        game.Restart(found);
        const ContestProfiler& stored = Find().Stored();
        badges.push_back(stored.earnedBadges.Get());
        EXPECT_EQ(stored.winsInARow.Get(), std::vector({1, 0, 2}).at(writes));
        EXPECT_EQ(PersistentInt(stored.key + "_0").Get(), writes == 1) << "killed level counts as a lost try";
    }
    EXPECT_THAT(badges, ElementsAre(1, 1, 3));
}

// Hammers alone can win a level. But if the player leaves and falling pieces then reach the goals, that is no win.
TEST_F(ContestTest, WinWithoutAMoveCounts) {
    // Leaving comes first, so the count is still 0 after that pass and 1 after the other.
    for (const bool leaves : {true, false}) {
        Events().Propagate(LevelStartedEvent({}));
        if (leaves) Events().Propagate(LevelAbortedEvent());
        End(LevelResult::Win);
        EXPECT_EQ(Find().Badges(), !leaves);
    }
    EXPECT_EQ(Find().Multiplier(), 2);
    EXPECT_EQ(PersistentInt(Find().Stored().key + "_0").Get(), 0)
        << "won or aborted level does not count as a lost try";
}

// After wins without a connection, lost answers and a restart, the server must have exactly the badges that were
// earned.
TEST_F(ContestTest, BadgesCountOnceAfterLostAnswers) {
    EXPECT_FALSE(Find().IsRanked());
    const GameServer::Script offline{.status = 503}, answerIsLost{.body = "null"};
    // The wins are worth 1, 2 and 3 badges. If a win were added twice, the server would exceed 6;
    // if an unsent one were forgotten, it would fall short.
    for (const GameServer::Script& failure : {offline, answerIsLost, offline}) {
        game.server.Next(PlayersScore, failure);
        Win();
        game.Run(0.2f);
    }
    game.Restart(game.services.store);
    WaitUntilSent();
    EXPECT_EQ(Counted(), 1 + 2 + 3);
    EXPECT_TRUE(LoadBoards());
    // IsRanked() says that the server has answered about the player's place, not that he has one:
    // his rank is still 0 below.
    EXPECT_TRUE(Find().IsRanked());
    EXPECT_EQ(Find().Players().mine->score, 6) << "player's badges are shown before he is ranked";
    EXPECT_EQ(Find().Players().mine->rank, 0);
}

// The phone was asleep with the menu open.
TEST_F(ContestTest, BadgesWonOfflineAreSentWhenPhoneWakesOnline) {
    game.server.Next(PlayersScore, {.status = 503});
    Win();
    game.Run(1);
    EXPECT_FALSE(Counted());
    // A waking phone loses the server's time and gets it again. No menu is opened and nothing is
    // restarted, so the new time alone must cause the badges to be sent.
    game.lines->time->MarkTimeNotSyncedWithServer();
    game.lines->time->RefreshTimeSyncWithServer(game.server.time);
    WaitUntilSent();
    game.RunUntil([this] { return Find().IsRanked(); });
}

TEST_F(ContestTest, MilestonesAreClaimedOneByOne) {
    const auto earn = [this](int badges) {
        const PersistentInt& earned = Find().Stored().earnedBadges;
        earned.Set(earned.Get() + badges);
    };
    earn(9);
    EXPECT_FALSE(Find().CanClaimMilestone());
    earn(22);
    const int coins = Coins();
    // The milestones lie at 10, 25 and 50 badges. The first is still unclaimed, so 31 badges fill
    // it to its length of 10 and no further.
    EXPECT_EQ(Find().MilestoneProgress(Find().Badges()), 10);
    for (int taps = 0; taps < 2; ++taps) {
        Find().ClaimMilestone({});
        game.manager->ClosePopup(true);
    }
    EXPECT_EQ(Coins(), coins + 100 + 250);
    bool isAnswered = false;
    Find().ClaimMilestone({game.port, [&isAnswered] { isAnswered = true; }});
    EXPECT_TRUE(isAnswered) << "claim is answered even if no milestone is reached";
    EXPECT_EQ(Coins(), coins + 350);
    // The third milestone runs from 25 to 50. Of 31 badges, 31 - 25 = 6 count towards it, while 9
    // lie before its start and give 0 instead of a negative number.
    EXPECT_EQ(Find().MilestoneLength(), 25);
    EXPECT_EQ(Find().MilestoneProgress(31), 6);
    EXPECT_EQ(Find().MilestoneProgress(9), 0);
    earn(19);
    Find().ClaimMilestone({});
    EXPECT_FALSE(Find().CurrentMilestone());
    EXPECT_EQ(Find().MilestoneLength(), 0);

    const int before = Coins();
    for (int taps = 0; taps < 2; ++taps) Find().GiveIntroReward({});
    EXPECT_EQ(Coins(), before + 50);
    game.RestoreGameOf("anna");
    EXPECT_TRUE(Find().CurrentMilestone()) << "restored player has her own milestones to reach";
}

TEST_F(ContestTest, WinDoesNotCountIfContestEndsDuringTheLevel) {
    Win();
    WaitUntilSent();
    // Stops five minutes before the end and asks for events there, so that the level can run
    // across the end without fresh data.
    game.Pass(std::chrono::seconds(event.end - game.server.time) - minutes(5));
    game.AskForEvents();  // otherwise the menu would ask by itself
    Begin();
    PassTheEnd();
    EXPECT_EQ(Find().GetPhase(), ContestEventController::Phase::Calculating);
    EXPECT_EQ(Find().GetCalculatingRemainedTime(), minutes(10));
    // The badges are forfeited as soon as the end passes, even before the level is over.
    EXPECT_EQ(Find().AtStake(), 0);
    End(LevelResult::Win);
    EXPECT_EQ(Find().Credited(), std::nullopt);
    EXPECT_EQ(Find().Badges(), 1);

    game.OpenMainMenu();
    game.server.requests.clear();
    // Loading succeeds here with empty boards, so success alone does not mean that there are
    // prizes to claim.
    EXPECT_TRUE(LoadBoards());
    EXPECT_THAT(game.server.requests, IsEmpty()) << "no board is requested while the server counts";
    EXPECT_THAT(Find().Players().all, IsEmpty());
    EXPECT_FALSE(Find().CanClaimPrizes());

    game.AskForEvents();
    EXPECT_EQ(Find().GetPhase(), ContestEventController::Phase::Ended);
    EXPECT_TRUE(LoadBoards());
    EXPECT_THAT(game.server.Asked("GET /token/player_event/r-Archery/leaderboard/history/"), SizeIs(1));
    EXPECT_TRUE(Find().CanClaimPrizes());
    EXPECT_EQ(Find().Players().mine->rank, 1);
}

TEST_F(ContestTest, BadgesCountWhileDeviceClockIsAhead) {
    game.lines->time->MarkTimeNotSyncedWithServer();
    // Moves the device's clock alone, while the contest still runs on the server. As long as the
    // server's time is unknown, the phone must not take the contest for ended and drop the win.
    game.services.clock.Pass(std::chrono::days(9));
    EXPECT_EQ(Win(), 1);
    game.Restart(game.services.store);
    WaitUntilSent();
    EXPECT_EQ(Counted(), 1);
}

// The answer was sent before the end of the event but arrived after it.
TEST_F(ContestTest, EndedContestStaysEndedAfterALateAnswer) {
    const std::string request = "GET /token/event/";
    Win();
    WaitUntilSent();
    game.Pass(std::chrono::seconds(event.end - game.server.time - 1));
    const std::size_t asked = game.server.Asked(request).size();
    // Holds the next answer back for 4 seconds. It is requested one second before the end. A newer
    // answer, one second after the end, makes the contest Ended; two more seconds and a short run
    // then let the old one in, and it must not bring the contest back to life.
    game.server.Next(request, {.late = 4});
    game.lifeTimes->Initialize({});
    game.RunUntil([&] { return game.server.Asked(request).size() > asked; });
    game.Pass(std::chrono::seconds(2));
    game.AskForEvents();
    EXPECT_EQ(Find().GetPhase(), ContestEventController::Phase::Ended);
    game.Pass(std::chrono::seconds(2));
    game.Run(0.5f);
    EXPECT_EQ(Find().GetPhase(), ContestEventController::Phase::Ended);
}

TEST_F(ContestTest, ContestClosesAfterTheEndWithoutBadges) {
    Lose();
    gameserver::AddRivals(game.server, event, 2, 8);
    PassTheEnd();
    game.AskForEvents();
    // A contest leaves when a menu opens. The second between the two menus lets the server answer
    // that the player has no badges.
    game.OpenMainMenu();
    game.Run(1);
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
    game.RunUntil([this] { return event.participants.at(&game.Me()).isClosed; });
}

// The server knows the player's badges, and they are worth a prize.
TEST_F(ContestTest, BadgesEarnedOnAnotherPhoneCount) {
    // Set on the server alone. Ten minutes later the board shows the score, and the restarted game
    // takes over the 31 badges, enough for the milestones at 10 and 25.
    event.participants.at(&game.Me()).score = 31;
    game.Pass(minutes(10));
    game.Restart(game.services.store);
    game.RunUntil([this] { return Find().IsRanked(); });
    EXPECT_EQ(Find().Badges(), 31);
    EXPECT_TRUE(Find().CanClaimMilestone());
    PassTheEnd();
    game.AskForEvents();
    game.OpenMainMenu();
    EXPECT_TRUE(IsThere());
}

TEST_F(ContestTest, NewPhoneRequestsBadgesAgainAfterAFailure) {
    event.participants.at(&game.Me()).score = 31;
    game.Pass(minutes(10));
    // Without this key the game behaves like a new phone, which has not yet heard from the server
    // where the player stands.
    game.services.store.DeleteKey("Archery_Archery_r-Archery_Is_Place_Known");
    const MemoryStore newPhone = game.services.store;
    for (const bool wakesUp : {false, true}) {
        MemoryStore store = newPhone;
        // The first request fails. In one pass the menu causes the next request, in the other the
        // phone waking up.
        game.server.Next("GET /token/player_event/r-Archery/leaderboard/", {.status = 503});
        game.Restart(store);
        EXPECT_FALSE(Find().IsRanked()) << "player is not ranked before the server has answered";
        wakesUp ? game.lines->time->MarkTimeNotSyncedWithServer() : game.OpenMainMenu();
        game.RunUntil([this] { return Find().IsRanked(); });
        EXPECT_EQ(Find().Badges(), 31);
        // The local store ends with this pass, so the game goes back to one that lives on.
        game.Restart(game.services.store);
    }
}

// This phone had asked for the player's badges before he earned more on another phone.
TEST_F(ContestTest, BadgesOfAnotherPhoneAreRequestedAgainAfterTheEnd) {
    const char* const isAskedKey = "Archery_Archery_r-Archery_Is_Place_Known";
    game.OpenMainMenu();
    // The answer stored here knows of no badges and is outdated once the score is set, so it must
    // not decide about the contest after the end.
    game.RunUntil([this, isAskedKey] { return game.services.store.GetInt(isAskedKey) == 1; });
    event.participants.at(&game.Me()).score = 31;
    PassTheEnd();
    game.Restart(game.services.store);
    game.Run(1);
    EXPECT_TRUE(IsThere());
    EXPECT_FALSE(event.participants.at(&game.Me()).isClosed) << "contest with an unclaimed prize is not closed";
}

// The phone may have asked for the badges of another player before.
TEST_F(ContestTest, RestoredGameRequestsBadgesAgain) {
    const auto isAsked = [this] { return game.services.store.GetInt("Archery_Archery_r-Archery_Is_Place_Known") == 1; };
    game.OpenMainMenu();
    game.RunUntil(isAsked);
    event.participants.at(&game.Me()).score = 31;
    game.Pass(minutes(10));
    // The loaded game may belong to another player, so the phone must forget that it has already
    // asked.
    game.services.events.Propagate(CloudServiceDataLoadFinishedEvent());
    PassTheEnd();
    game.Restart(game.services.store);
    game.OpenMainMenu();
    EXPECT_TRUE(IsThere());
}

// If a phone is first used after the end, it asks the server whether the player has any badges.
struct NewPhoneTest : ContestTest {
    // The server knows the player, who joined in SetUp(); deleting the key makes the phone forget
    // it. The default ten minutes let the server finish its final board before the game starts.
    void StartAfterTheEnd(std::chrono::seconds later = minutes(10)) {
        PassTheEnd();
        game.Pass(later);
        game.services.store.DeleteKey("Archery_Archery_r-Archery_Is_Place_Known");
        game.Restart(game.services.store);
        game.OpenMainMenu();
    }
};

TEST_F(NewPhoneTest, PrizeCanBeClaimedAfterTheEnd) {
    event.participants.at(&game.Me()).score = 31;
    StartAfterTheEnd();
    ASSERT_TRUE(IsThere());
    EXPECT_TRUE(LoadBoards());
    EXPECT_TRUE(Find().CanClaimPrizes());
    EXPECT_EQ(Find().Players().mine->rank, 1);
}

// A board that is not ready yet does not say who took part.
TEST_F(NewPhoneTest, UnfinishedFinalBoardIsRequestedAgainAfterRestart) {
    const std::string request = "GET /token/player_event/r-Archery/leaderboard/history/";
    event.participants.at(&game.Me()).score = 31;
    // An empty board with position -1 is one that the server is still working on. After such an
    // answer the game does not ask again at the next menus, but at its next start.
    game.server.Next(request, {.body = R"({"player_rank_data": [], "position": -1})"});
    StartAfterTheEnd();
    for (int menu = 0; menu < 3; ++menu) game.OpenMainMenu();
    game.Run(1);
    EXPECT_THAT(game.server.Asked(request), SizeIs(1));
    EXPECT_FALSE(Scenes::FindNode("archeryButton")) << "contest is hidden until its final board is ready";
    game.Restart(game.services.store);
    game.RunUntil([] { return bool(Scenes::FindNode("archeryButton")); });
    EXPECT_TRUE(LoadBoards());
    EXPECT_TRUE(Find().CanClaimPrizes());
}

TEST_F(NewPhoneTest, PrizeCanBeClaimedAfterTheContestIsClosed) {
    event.participants.at(&game.Me()).score = 31;
    StartAfterTheEnd(std::chrono::days(14));
    ASSERT_TRUE(IsThere());
    EXPECT_TRUE(LoadBoards());
    EXPECT_TRUE(Find().CanClaimPrizes());
}

TEST_F(NewPhoneTest, ContestIsRemovedIfTheServerKnowsNoBadges) {
    // The other player's score fills the final board. An empty one could also be unfinished and
    // would not prove that this player has no badges.
    event.participants[&game.server.Player("anna")] = {.score = 31};
    game.server.Next("GET /token/player_event/r-Archery/leaderboard/history/", {.status = 503});
    StartAfterTheEnd();
    EXPECT_TRUE(IsThere()) << "contest stays until the server has answered";
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
    game.RunUntil([this] { return event.participants.at(&game.Me()).isClosed; });
}

// Anna has just earned badges on her old phone, and no board shows them yet.
TEST_F(NewPhoneTest, RestoredPlayerGetsPrizeForBadgesNotYetRanked) {
    event.participants[&game.server.Player("anna")] = {.score = 31};
    game.RestoreGameOf("anna");
    // The place is asked for now, before the server has counted the score. That answer must not
    // stop the phone from asking again after the end.
    game.Run(1);
    PassTheEnd();
    game.Pass(minutes(10));
    game.Restart(game.services.store);
    ASSERT_TRUE(IsThere());
    EXPECT_TRUE(LoadBoards());
    EXPECT_TRUE(Find().CanClaimPrizes());
}

TEST_F(NewPhoneTest, RestoredPlayerIsRankedWithoutARestart) {
    event.participants[&game.server.Player("anna")] = {.score = 31};
    game.RestoreGameOf("anna");
    game.Run(1);
    PassTheEnd();
    game.AskForEvents();
    game.OpenMainMenu();
    game.RunUntil([this] { return Find().IsRanked(); });
}

// The phone was first started during the contest, but the player restores his game only now, when the contest has
// already gone from the phone.
TEST_F(NewPhoneTest, RemovedContestReturnsForTheRestoredPlayer) {
    event.participants[&game.server.Player("anna")] = {.score = 31};
    StartAfterTheEnd();
    game.OpenMainMenu();
    ASSERT_FALSE(IsThere());
    game.RestoreGameOf("anna");
    EXPECT_TRUE(IsThere());
}

// Somebody else has played the contest to its end on this phone, and has taken his own prize.
TEST_F(NewPhoneTest, ContestFinishedByAnotherReturnsForTheRestoredPlayer) {
    event.participants[&game.server.Player("anna")] = {.score = 31};
    Win();
    WaitUntilSent();
    PassTheEnd();
    game.AskForEvents();
    ASSERT_TRUE(LoadBoards());
    // Finishes the contest for this player. That must not count for the player whose game is
    // restored next.
    Find().ClaimPrizes({});
    game.OpenMainMenu();
    ASSERT_FALSE(IsThere());
    game.RestoreGameOf("anna");
    EXPECT_TRUE(IsThere());
    EXPECT_FALSE(event.participants.at(&game.server.Player("anna")).isClosed);
}

TEST_F(ContestTest, PrizeSurvivesServerDataWithoutPrizes) {
    Win();
    WaitUntilSent();
    PassTheEnd();
    const std::string sound = event.ownKeys;
    const int coins = Coins();
    ExpectError("its data contain no prizes");
    // The first pass hides the prizes under another name, and the second brings the sound data
    // back. If the first one finished or closed the contest, the second would have nothing left to
    // pay.
    for (const std::string& keys : {std::regex_replace(sound, std::regex("playersReward"), "other"), sound}) {
        event.ownKeys = keys;
        game.AskForEvents();
        game.OpenMainMenu();
        if (IsThere() && LoadBoards()) Find().ClaimPrizes({});
    }
    EXPECT_GT(Coins(), coins);
}

TEST_F(ContestTest, FinalBoardWithoutThePlayerCostsNoPrize) {
    Win();
    WaitUntilSent();
    PassTheEnd();
    game.AskForEvents();
    const std::string board = "GET /token/player_event/r-Archery/leaderboard/history/";
    // The scripted answers are used in order: a board without the position, one without the score,
    // one without the player. The server has already received his badge, so none of them can be
    // final.
    for (const char* place : {"/position", "/score"}) game.server.Next(board, {.without = place});
    const GameServer::Script nobody{.status = 200, .body = R"({"player_rank_data": [], "position": -1, "score": 0})"};
    game.server.Next(board, nobody);
    for (int answers = 0; answers < 3; ++answers) {
        EXPECT_FALSE(LoadBoards());
        EXPECT_FALSE(Find().CanClaimPrizes());
    }
    EXPECT_TRUE(LoadBoards());
    game.server.Next(board, nobody);
    EXPECT_FALSE(LoadBoards());
    EXPECT_FALSE(Find().CanClaimPrizes());
    EXPECT_TRUE(LoadBoards());
    const int coins = Coins();
    Find().ClaimPrizes({});
    EXPECT_EQ(Coins(), coins + 1000);
}

TEST_F(ContestTest, ContestEndsIfBadgesNeverReachedTheServer) {
    // The server gets no badge, so a board without the player is true here and LoadBoards()
    // accepts it. In FinalBoardWithoutThePlayerCostsNoPrize the same answer is refused, because
    // the badge had arrived.
    game.server.Next(PlayersScore, {.status = 503, .times = GameServer::Always});
    Win();
    PassTheEnd();
    game.AskForEvents();
    game.server.Next("GET /token/player_event/r-Archery/leaderboard/history/",
                     {.status = 200, .body = R"({"player_rank_data": [], "position": -1, "score": 0})"});
    EXPECT_TRUE(LoadBoards());
    Find().ClaimPrizes({});
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
}

TEST_F(ContestTest, ContestEndsIfTheServerHasDeletedItsBoards) {
    Win();
    WaitUntilSent();
    game.Pass(std::chrono::seconds(event.terminated - game.server.time + 1));
    game.AskForEvents();
    game.OpenMainMenu();
    ASSERT_TRUE(IsThere());
    game.server.Next("GET /token/player_event/r-Archery/leaderboard/history/", {.status = 404, .body = "{}"});
    ExpectError("Status: 404");
    // After a 404 the board is taken as gone for good and the contest is given up, whereas a 503
    // leaves the contest in place.
    EXPECT_FALSE(LoadBoards());
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
}

// Once the player has seen the final boards, his prize no longer depends on the server.
TEST_F(ContestTest, SeenFinalBoardBringsPrizeAfterTheServerDeletesIt) {
    Win();
    WaitUntilSent();
    game.Pass(std::chrono::seconds(event.terminated - game.server.time + 1));
    game.AskForEvents();
    game.OpenMainMenu();
    ASSERT_TRUE(LoadBoards());
    game.server.Next("GET /token/player_event/r-Archery/leaderboard/history/", {.status = 404, .body = "{}"});
    ExpectError("Status: 404");
    // The failed request leaves the boards loaded before in force, so the claim still pays 1000
    // coins.
    EXPECT_FALSE(LoadBoards());
    const int coins = Coins();
    Find().ClaimPrizes({});
    EXPECT_EQ(Coins(), coins + 1000);
}

TEST_F(ContestTest, WinWorthNegativeBadgesTakesNoneAway) {
    Win();
    const std::string sound = event.ownKeys;
    // The sought text has 21 characters including the colon, so the sign lands right before the
    // number, and the next search starts behind this match.
    for (std::size_t at = 0; (at = event.ownKeys.find("earnableBadgesCount\":", at)) != std::string::npos;)
        event.ownKeys.insert(at += 21, "-");
    game.Restart(game.services.store);
    Win();
    event.ownKeys = sound;
    game.Restart(game.services.store);
    Win();
    // The negative win adds 0 but keeps the streak, so the third win counts triple: 1 + 0 + 3 = 4.
    EXPECT_EQ(Find().Badges(), 1 + 3);
}

TEST_F(ContestTest, BadgeCountDoesNotOverflow) {
    // In front of a 1 this makes 2000000001, which still fits an int. The second win doubles it
    // and would pass 2147483647, so the count stops at that maximum and stays there.
    for (std::size_t at = 0; (at = event.ownKeys.find("earnableBadgesCount\":", at)) != std::string::npos;)
        event.ownKeys.insert(at += 21, "200000000");  // put before the valid number
    game.Restart(game.services.store);
    for (int wins = 0; wins < 4; ++wins) {
        const int before = Find().Badges();
        Win();
        EXPECT_GE(Find().Badges(), before) << wins;
    }
    EXPECT_EQ(Find().Badges(), std::numeric_limits<int>::max());
}

TEST_F(ContestTest, InvalidDataIsRejected) {
    const std::string sound = event.ownKeys;
    for (const char* broken :
         {R"({"badgeEarningFormula": {"streakMultiplier": [1]}})",
          R"({"badgeEarningFormula": {"levelDifficultyConditions": [{"levelMinLoseConditions": [{}]}]}})",
          R"({"playersReward": {"milestoneRewards": [{"badgeCount": 5}, {"badgeCount": 5}]}})"}) {
        ExpectError("The live event Archery_r-Archery cannot be played");
        Json changed = gameserver::FromText(sound);
        // Replaces whole top-level keys of the sound data, so that one part is broken at a time.
        // In the last text two milestones need the same number of badges.
        changed.update(gameserver::FromText(broken));
        event.ownKeys = JsonText(changed);
        game.Restart(game.services.store);
        EXPECT_FALSE(IsThere()) << broken;
    }
}

TEST_F(ContestTest, MockServerReplacesTheRealOne) {
    DevOptions::Run("Archery", "Enable Mock Server");
    game.server.requests.clear();
    Win();
    Win();
    // A request to the mock server may fail, so it is repeated up to 30 times.
    for (int tries = 0; tries < 30 && !LoadBoards(); ++tries) continue;
    EXPECT_THAT(Find().Players().all, SizeIs(34));
    EXPECT_EQ(Find().Badges(), 3);
    EXPECT_THAT(game.server.requests, IsEmpty());
    DevOptions::Run("Archery", "Disable Mock Server");
    EXPECT_TRUE(LoadBoards());
    EXPECT_FALSE(game.server.requests.empty());
}

// --- Team boxes

// The player's team is in second place, and he is its best player.
struct TeamBoxTest : ContestTest {
    TeamBoxTest() : ContestTest(gameserver::AddTeamBoxes) {}
    // The team must exist before the game starts, as the contest appears just for team members.
    // The other team has 50 badges; the player's has 2, and his 3 * 3 = 9 from three challenges
    // make 11, still second place.
    void SetUp() override {
        game.server.AddTeam("Night Owls", {"Emil"});
        team = &game.server.AddTeam("Rose Garden", {"Anna"});
        event.participants[&game.server.Player("Emil")] = {.score = 50};
        event.participants[&game.server.Player("Anna")] = {.score = 2};
        game.server.Join(game.Me(), *team);
        ContestTest::SetUp();
    }
    void EndIt() {
        PassTheEnd();
        game.AskForEvents();
    }
    // Builds a new clan controller and waits for its answer. A failure ends the wait too, as some
    // tests script one, so the caller learns nothing about the outcome.
    void FetchTeam() {
        ServiceLocator::Register(clan.emplace(game.lines->communication->ServerRequestHandler()));
        bool isAnswered = false;
        const auto answer = [&isAnswered] { isAnswered = true; };
        clan->teams.RefreshMyTeam({*clan, answer}, {*clan, [answer](const Clan::ClanFailureResponse&) { answer(); }});
        game.RunUntil([&isAnswered] { return isAnswered; });
    }

    // Destroyed before the game whose connection it uses, as members of a derived class go first.
    std::optional<Clan::ClanController> clan;
    gameserver::Team* team = nullptr;
};

TEST_F(TeamBoxTest, PlayerAndTeamPrizesAreGivenOnceIfGameIsKilled) {
    ChooseLevel(3);
    for (int wins = 0; wins < 3; ++wins) EXPECT_EQ(Win(), 3) << "challenge brings three badges whatever the win streak";
    WaitUntilSent();
    EndIt();
    EXPECT_EQ(Find().Data().ServerUpdateRateInMinutes(), 10) << "update rate comes from the server's configuration";
    const int coins = Coins(), rainbows = game.player->boosters.GetBoosterCount(Booster::Rainbow);
    const MemoryStore owned = game.services.store;
    int givenTimes = 0;
    // The disk dies after 0 to 4 writes, counted from the start of the game. Whatever the moment,
    // coins and boosters must be given together or not at all, and the contest must be gone
    // exactly if they were given.
    for (int writes = 0; writes < 5; ++writes) {
        DyingStore dying(owned, writes);
        game.Restart(dying);
        EXPECT_FALSE(Find().CanClaimPrizes());
        ASSERT_TRUE(LoadBoards());
        EXPECT_EQ(Find().Players().mine->rank, 2);
        EXPECT_EQ(Find().Teams().mine->rank, 2);
        EXPECT_EQ(Find().Teams().mine->score, 11);
        for (int taps = 0; taps < 2; ++taps) Find().ClaimPrizes({});
        // The server is made to forget that the contest was closed, so the next start must decide
        // from the disk alone.
        event.participants.at(&game.Me()).isClosed = false;
        MemoryStore found = dying.disk;
        game.Restart(found);
        const bool isGiven = Coins() == coins + 400;
        givenTimes += isGiven;
        EXPECT_TRUE(isGiven || Coins() == coins) << "game killed at write " << writes;
        EXPECT_EQ(game.player->boosters.GetBoosterCount(Booster::Rainbow), rainbows + 2 * isGiven);
        EXPECT_EQ(IsThere(), !isGiven);
        event.participants.at(&game.Me()).isClosed = false;
    }
    // Both outcomes must occur, or the loop would miss the write that gives the prizes.
    EXPECT_GT(givenTimes, 0);
    EXPECT_LT(givenTimes, 5);
}

TEST_F(TeamBoxTest, UnfinishedTeamBoardCostsNoPrize) {
    Win();
    WaitUntilSent();
    EndIt();
    // The player's own board is complete, but one unfinished board is enough to make LoadBoards()
    // fail and hold the prizes back.
    game.server.Next("GET /token/team_event/r-TeamBox/leaderboard/team/history/",
                     {.status = 200, .body = R"({"team_rank_data": [], "position": -1, "score": 0})"});
    EXPECT_FALSE(LoadBoards());
    EXPECT_FALSE(Find().CanClaimPrizes());
    EXPECT_TRUE(LoadBoards());
    EXPECT_TRUE(Find().CanClaimPrizes());
}

// The board of teams stays empty.
TEST_F(TeamBoxTest, PlayerGetsHisPrizeIfTheTeamBoardStaysEmpty) {
    Win();
    WaitUntilSent();
    // Without teams nobody is on the team board. Right after the end that looks unfinished and is
    // refused. A day later it is accepted as empty, but not until the phone knows the server's
    // time and can tell how long ago the end was.
    for (const auto& [player, part] : event.participants) player->team = nullptr;
    EndIt();
    EXPECT_FALSE(LoadBoards());
    game.Pass(std::chrono::days(1));
    game.lines->time->MarkTimeNotSyncedWithServer();
    EXPECT_FALSE(LoadBoards()) << "empty team board is not final while the server time is unknown";
    game.lines->time->RefreshTimeSyncWithServer(game.server.time);
    EXPECT_TRUE(LoadBoards());
    EXPECT_TRUE(Find().CanClaimPrizes());
}

TEST_F(TeamBoxTest, ContestEndsForPlayerWhoChangesHisTeam) {
    Win();
    WaitUntilSent();
    Begin();
    // The new team comes in the middle of the level, so even the win at stake is not sent.
    Events().Propagate(Clan::OnTeamCreatedEvent());
    End(LevelResult::Win);
    EXPECT_EQ(Counted(), 1);
    game.Restart(game.services.store);
    EXPECT_FALSE(IsThere());
    EXPECT_FALSE(event.participants.at(&game.Me()).isClosed) << "contest is not closed on the server while it runs";
    EndIt();
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
    game.RunUntil([this] { return event.participants.at(&game.Me()).isClosed; });
}

// His leader sends him away. Only the server's answer about his team tells him.
TEST_F(TeamBoxTest, ContestEndsForPlayerWhoIsNoLongerInHisTeam) {
    // The phone has not heard of a team yet, so having none is no change and does not end the
    // contest.
    game.server.Leave(game.Me(), "Kick");
    FetchTeam();
    EXPECT_TRUE(IsThere()) << "contest ended for a player who is not known to have had a team";
    game.server.Join(game.Me(), *team);
    FetchTeam();
    EXPECT_TRUE(IsThere()) << "contest ended for a player who has joined his first team";

    Win();
    WaitUntilSent();
    game.server.Leave(game.Me(), "Kick");
    // After the restart just the store can tell that he had a team. Without that memory he would
    // look like a player who has not joined one yet.
    game.Restart(game.services.store);
    game.server.Next("GET /token/team/info/", {.status = 503});
    FetchTeam();
    EXPECT_TRUE(IsThere()) << "contest ended although the team could not be fetched";
    FetchTeam();
    // The menu is already open, so the contest must leave while the game runs.
    game.Run(0.5f);
    EXPECT_FALSE(IsThere()) << "contest goes on in the open menu";
    game.Restart(game.services.store);
    EXPECT_FALSE(IsThere());
}

TEST_F(TeamBoxTest, PlayerSentAwayAfterTheEndKeepsHisPrize) {
    FetchTeam();
    Win();
    WaitUntilSent();
    PassTheEnd();
    game.server.Leave(game.Me(), "Kick");
    // Without the server's time the phone cannot tell that the contest was over before he was sent
    // away, so it must not mark it as finished.
    game.lines->time->MarkTimeNotSyncedWithServer();  // as after a night's sleep
    FetchTeam();
    EXPECT_FALSE(Find().Stored().isFinished.Get());

    game.lines->time->RefreshTimeSyncWithServer(game.server.time);
    game.AskForEvents();
    EXPECT_TRUE(LoadBoards());
    // His 1 badge and his teammate's 2 make 3.
    EXPECT_EQ(Find().Teams().mine->score, 3) << "final board changed when a member was sent away";
}

// He may have closed the game before his team sent him away, or before it took him back.
TEST_F(TeamBoxTest, ContestGoesOnForPlayerWhoseTeamTakesHimBack) {
    FetchTeam();
    Win();
    WaitUntilSent();
    // In the first pass the running game learns that he is back. In the second a new game starts
    // first and hides the contest until it has fetched the team.
    for (const bool isClosed : {false, true}) {
        game.server.Leave(game.Me(), "Kick");
        FetchTeam();
        game.OpenMainMenu();
        EXPECT_FALSE(IsThere());
        game.server.Join(game.Me(), *team);
        if (isClosed) {
            clan.reset();
            game.Restart(game.services.store);
            EXPECT_FALSE(IsThere()) << "server has not said yet that he is back";
        }
        FetchTeam();
        game.OpenMainMenu();
        ASSERT_TRUE(IsThere());
        const int before = *Counted();
        Win();
        WaitUntilSent();
        EXPECT_EQ(Counted(), before + 1);
    }
    game.server.Leave(game.Me(), "Kick");
    FetchTeam();
    game.OpenMainMenu();
    EXPECT_FALSE(IsThere());
    // The contest ends while he is out of the team, yet it returns for the prizes with his 3
    // badges: one from before the loop and one from each pass.
    EndIt();
    game.OpenMainMenu();
    EXPECT_TRUE(LoadBoards());
    EXPECT_EQ(Find().Players().mine->score, 3) << "he has no prize for what he won before his team sent him away";
    EXPECT_TRUE(Find().CanClaimPrizes());
}

// He sees in the clan's popup that he is out, and joins his team again there.
TEST_F(TeamBoxTest, ContestGoesOnForPlayerWhoJoinsHisTeamAgain) {
    FetchTeam();
    Win();
    WaitUntilSent();
    game.manager->OpenPopup<Popup_ConfirmBox>();  // covers the menu, as the clan's popup does
    game.server.Leave(game.Me(), "Kick");
    FetchTeam();
    game.server.Join(game.Me(), *team);
    FetchTeam();
    // In ContestEndsForPlayerWhoChangesHisTeam the news of a team ends the contest. Here he is
    // back in the same team, so it must go on.
    Events().Propagate(Clan::OnTeamInstantlyJoinedEvent());
    game.OpenMainMenu();
    ASSERT_TRUE(IsThere());
    Win();
    WaitUntilSent();
    EXPECT_EQ(Counted(), 2);
}

TEST_F(TeamBoxTest, DevOptionsEndTheContestEarly) {
    DevOptions::Run("TeamBox", "Increase Earned Badges Count", {"7"});
    WaitUntilSent();
    EXPECT_EQ(Counted(), 7);
    // Both options end the contest on the phone while it still runs on the server. The prizes must
    // be claimable all the same, without a request for the final team board.
    for (const char* end : {"Finish", "Terminate"}) {
        DevOptions::Run("TeamBox", end);
        EXPECT_EQ(Find().GetPhase(), ContestEventController::Phase::Ended);
        EXPECT_TRUE(LoadBoards());
        EXPECT_TRUE(Find().CanClaimPrizes());
    }
    EXPECT_THAT(game.server.Asked("GET /token/team_event/r-TeamBox/leaderboard/team/history/"), IsEmpty());
}

struct NoTeamTest : ContestTest {
    NoTeamTest() : ContestTest(gameserver::AddTeamBoxes) {}
};

TEST_F(NoTeamTest, ContestRunsOnlyForTeamMembers) {
    EXPECT_FALSE(IsThere());
    game.server.Join(game.Me(), game.server.AddTeam("Rose Garden", {"Anna"}));
    game.Restart(game.services.store);
    EXPECT_TRUE(IsThere());
}

}  // namespace
