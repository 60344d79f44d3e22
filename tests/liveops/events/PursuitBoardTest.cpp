/*
 * Runs the pursuit event against a simulated server and checks how badges become a score, when a
 * rank is final, who may claim a prize, and when the event may vanish. Begin builds a game with a
 * pursuit and a dice period. The tests then move the clock, write scores straight into the
 * server's participants to play the part of another phone, and restart the game on its own store
 * to see what was saved. Answers arrive while the game runs, so RunUntil has to come between an
 * action and a check that depends on the server.
 */
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/GameProfiler.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "liveops/events/pursuit/MissionPursuitGameEvent.h"
#include "liveops/events/pursuit/Popup_MissionPursuitLobby.h"
#include "server/Events.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/Contests.h"
#include "tests/support/server/Pursuit.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

using namespace MissionPursuit;
using testing::IsEmpty;

// In seconds, like the server's times. Badges can be earned until one such day before
// pursuit->end, and the last day is left for the final board.
constexpr int Day = 24 * 3600;

// A player in a pursuit with a leaderboard.
struct PursuitBoardTest : testing::Test {
    // Replaces the former game, if there is one, so a test can begin several times. The tutorials
    // and the intro are marked as shown before the restart, so that they do not get in the way of
    // the taps. The final restart makes the game start with both events already on the server.
    void Begin(Stage::Show show = Stage::Show::Nothing) {
        game.emplace(show);
        pursuit = &gameserver::AddPursuit(game->server);
        period = &gameserver::AddDicePeriod(game->server, 2);
        TutorialManager& tutorials = game->manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
        for (const int known : {131, 132, 133, 134}) tutorials.SetTutorialShowed(known);
        PersistentBool("missionpursuit_r-missionpursuit_intro_isShowed").Set(true);
        Restart();
    }
    // Keeps the store, so what was saved survives and what was only in memory is lost. A check
    // after this call therefore tests the saving too.
    void Restart() { game->Restart(game->services.store); }
    // Looked up on every call because a restart makes new controllers. Don't keep the reference
    // across one, and ask IsThere first where the event may be gone.
    MissionPursuitController& Event() { return game->Find<MissionPursuitController>(); }
    bool IsThere() { return bool(game->liveOps->Find<MissionPursuitController>()); }
    // Empty while the player has joined but sent no score, which differs from a score of 0. The
    // player must already be a participant, as at() throws otherwise.
    std::optional<int> Counted(const gameserver::Event& event) { return event.participants.at(&game->Me()).score; }
    int Coins() { return game->player->profiler.CoinCount(); }
    // Waits until the server's total equals these badges, so it fits only the first ones: after 5
    // counted badges, EarnFirst(1) would wait for 1 while the total is 6.
    void EarnFirst(int badges) {
        Event().lobby.ChangeBadges(badges);
        game->RunUntil([this, badges] { return Counted(*pursuit) == badges; });
    }
    // Takes a moment in server time, not a duration. It has to lie ahead of the server's present
    // time.
    void PassTo(std::int64_t time) { game->Pass(std::chrono::seconds(time - game->server.time)); }
    void OpenLobby() {
        Event().OpenPopup();
        game->Run(0.5f);
    }
    void Tap(std::string_view name) {
        game->stage.Tap(name);
        game->Run(0.3f);
    }
    void EndPlay() {
        // One second past the end of play, but still a day before the end of the event: with an
        // end at 864000 this is 864000 - 86400 + 1 = 777601.
        PassTo(pursuit->end - Day + 1);
        game->Run(1.5f);
    }

    // Optional so that a test can drop the game and begin anew. The two pointers below lead to
    // events of its server and are good only until then.
    std::optional<OnlineEvents> game;
    gameserver::Event* pursuit = nullptr;
    gameserver::Event* period = nullptr;
};

TEST_F(PursuitBoardTest, FinalRankBringsItsPrizeOnce) {
    Begin();
    gameserver::AddRivals(game->server, *pursuit, 2, 8);
    EarnFirst(5);
    OpenLobby();
    Tap("boardButton");
    game->RunUntil([this] { return Event().leaderboardTab.Places().mine.has_value(); });
    EXPECT_EQ(Event().leaderboardTab.Places().mine->rank, 2);
    EXPECT_FALSE(Event().leaderboardTab.CanClaim()) << "prize cannot be claimed before the rank is final";
    game->manager->ClosePopup(true);

    Event().lobby.ChangeBadges(10);  // the server is told only now, after the end of play
    EndPlay();
    OpenLobby();
    game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
    const int coins = Coins();
    // Gives the lobby time to show the button once the claim has become possible.
    game->Run(0.2f);
    Tap("claimButton");
    // The second claim skips the button and goes straight to the tab, so the guard against a
    // double payment is tested there and not in the UI.
    Event().leaderboardTab.Claim();
    EXPECT_EQ(Coins(), coins + 1000);

    Restart();
    EXPECT_TRUE(Event().leaderboardTab.IsClaimed());
    // A claimed event may stay until its end, where the next start drops it. The coins are
    // compared again to see that neither restart paid a second time.
    PassTo(pursuit->end + 1);
    Restart();
    EXPECT_FALSE(IsThere());
    EXPECT_EQ(Coins(), coins + 1000);
}

// Otherwise they would be lost to a player who does not open the lobby before the end.
TEST_F(PursuitBoardTest, BadgesOfWonLevelsCountBeforeTheLobbyIsOpened) {
    Begin();
    Events().Propagate(LevelEndedEvent(LevelResult::Win));
    // Badges of a won level wait here until the lobby is opened, which moves them into Badges().
    // The server has to count them while they are still waiting.
    const int earned = Event().lobby.Waiting().badges;
    ASSERT_GT(earned, 0);
    game->RunUntil([&] { return Counted(*pursuit) == earned; });
    OpenLobby();
    EXPECT_EQ(Event().lobby.Badges(), earned);
    // A second sending would need time to arrive, so the game runs on before the score is compared
    // again.
    game->Run(1);
    EXPECT_EQ(Counted(*pursuit), earned) << "handed over badges are not counted again";
}

// The player comes back long after the server has closed the event.
TEST_F(PursuitBoardTest, PrizeCanBeClaimedLongAfterTheEventWasClosed) {
    Begin();
    EarnFirst(5);
    PassTo(pursuit->terminated + 1);
    Restart();
    ASSERT_TRUE(IsThere());
    OpenLobby();
    game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
    const int coins = Coins();
    Event().leaderboardTab.Claim();
    EXPECT_EQ(Coins(), coins + 1000);
    // With the prize claimed there is nothing left to keep the event for, so the next start
    // removes it.
    Restart();
    EXPECT_FALSE(IsThere());
}

// The player has set his clock far ahead to get more lives, and the server has yet to tell the time.
TEST_F(PursuitBoardTest, PrizeIsKeptWhileThePhoneClockIsMonthsAhead) {
    Begin();
    EarnFirst(5);
    PassTo(pursuit->end + 1);
    game->AskForEvents();
    // The event list was fetched while the time was still right. From here the game has only the
    // phone's clock, which then jumps 60 days.
    game->lines->time->MarkTimeNotSyncedWithServer();
    game->services.clock.Pass(std::chrono::days(60));
    game->OpenMainMenu();
    game->Run(1);
    EXPECT_TRUE(IsThere());
    // The server must not have been told that the player is done with the event, or the prize
    // would be lost even after the clock is put right.
    EXPECT_FALSE(pursuit->participants.at(&game->Me()).isClosed);
}

// Wherever the game is killed, the prize is given and marked as claimed, or neither.
TEST_F(PursuitBoardTest, PrizeAndItsClaimAreSavedTogether) {
    Begin();
    Event().lobby.ChangeBadges(5);
    EndPlay();
    const int coins = Coins();
    // A copy of the save with the prize still unclaimed. Each round starts from it, so one round's
    // claim cannot help the next.
    const MemoryStore owned = game->services.store;
    for (int writes = 0; writes < 3; ++writes) {
        MemoryStore before = owned;
        game->Restart(before);
        Event().leaderboardTab.Load({});
        game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
        // Put in place only when the prize can be claimed, so the writes it lets through are those
        // of the claim and not of the loading before it.
        DyingStore dying(before, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        Event().leaderboardTab.Claim();
        MemoryStore found = dying.disk;
        game->Restart(found);
        EXPECT_EQ(Coins(), coins + (Event().leaderboardTab.IsClaimed() ? 1000 : 0))
            << "game killed after " << writes << " writes";
        // One write must be enough for both: after 0 writes neither the coins nor the mark is
        // there, and after 1 both are. If they were split over two writes, the round with 1 would
        // fail.
        EXPECT_EQ(Event().leaderboardTab.IsClaimed(), writes > 0);
    }
    // Leaves the game on its own store and not on one that belonged to the loop.
    game->Restart(game->services.store);
}

// The new phone is first used during the pursuit or after it, and has earned nothing itself.
TEST_F(PursuitBoardTest, PrizeCanBeClaimedOnANewPhone) {
    for (const bool isNewAfterTheEnd : {false, true}) {
        Begin();
        gameserver::AddRivals(game->server, *pursuit, 2, 8);
        // Written straight into the server, as if another phone had sent it. This phone has no
        // badges of its own to tell it about the prize.
        pursuit->participants.at(&game->Me()).score = 15;
        if (isNewAfterTheEnd) {
            PassTo(pursuit->end + 1);
            // Begin has already started the game during the pursuit, and it may have noted that
            // its place is known. Without the note it has to ask, like a phone first used after
            // the end.
            game->services.store.DeleteKey("missionpursuit_r-missionpursuit_Is_Place_Known");
            Restart();
        }
        game->Run(1);
        if (!isNewAfterTheEnd) {
            PassTo(pursuit->end + 1);
            Restart();
        }
        ASSERT_TRUE(IsThere());
        OpenLobby();
        game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
        const int coins = Coins();
        // The second claim must bring nothing, so the coins grow by 1000 and not by 2000.
        for (int taps = 0; taps < 2; ++taps) Event().leaderboardTab.Claim();
        EXPECT_EQ(Coins(), coins + 1000);
        Restart();
        EXPECT_FALSE(IsThere());
        game.reset();
    }
}

// During play the phone has learned its place, and only then does the score of 31 appear on the
// server. What it learned must not count as the last word: after the end it has to ask again and
// find the badges.
TEST_F(PursuitBoardTest, FindsBadgesOfAnotherPhoneAfterTheEnd) {
    Begin();
    game->RunUntil([this] { return Event().lobby.stored.isPlaceKnown.When(false).Get(); });
    pursuit->participants.at(&game->Me()).score = 31;
    PassTo(pursuit->end + 1);
    Restart();
    game->RunUntil([this] { return Event().lobby.stored.HasBadges(); });
}

// The event's button must disappear, at the latest when it is clear that the player has won nothing.
TEST_F(PursuitBoardTest, EventDisappearsForPlayersWithoutAPrize) {
    // Without badges the event goes as soon as the server has confirmed it. With 1 badge it stays
    // until the final board shows a rank without a prize, which here happens in the lobby.
    for (const int badges : {0, 1}) {
        Begin();
        gameserver::AddRivals(game->server, *pursuit, 12, 80);
        Event().lobby.ChangeBadges(badges);
        game->Run(1);
        if (badges == 0)
            EXPECT_EQ(Counted(*pursuit), std::nullopt)
                << "player without badges gets no score, as even 0 would give him a rank";
        const int coins = Coins();
        PassTo(pursuit->end + 1);
        // The first start asks the server and gets its answer while the game runs. The second one
        // acts on what was learned.
        Restart();
        game->Run(1);
        Restart();
        EXPECT_EQ(IsThere(), badges > 0);
        if (IsThere()) {
            OpenLobby();
            game->RunUntil([this] { return Event().leaderboardTab.IsRankFinal(); });
            EXPECT_FALSE(Event().leaderboardTab.CanClaim());
            game->Run(0.1f);
            EXPECT_FALSE(Scenes::FindNode("claimPrize")->IsActive());
            Restart();
            EXPECT_FALSE(IsThere());
        }
        EXPECT_EQ(Coins(), coins);
        game.reset();
    }
}

TEST_F(PursuitBoardTest, ClosedEventDisappearsIfThePlayerIsOnNoBoard) {
    Begin();
    PassTo(pursuit->terminated + 1);
    // Without this note the game cannot know whether another phone has earned badges, so it has to
    // ask before it may drop the event.
    game->services.store.DeleteKey("missionpursuit_r-missionpursuit_Is_Place_Known");
    for (const int status : {500, 404}) {  // only the second one is a real answer
        game->server.Next("GET /token/player_event/r-missionpursuit/leaderboard/history/",
                          {.status = status, .body = "{}"});
        ExpectError(fmt::format("Status: {}", status));
        Restart();
        // This holds in the round with 404 too, because the check comes before the answer. Only
        // the restart after the loop acts on it.
        ASSERT_TRUE(IsThere()) << "event stays while the player may have badges of another phone";
        game->Run(1);
    }
    Restart();
    EXPECT_FALSE(IsThere());
}

// The phone has asked before, but for the new player that it had signed up itself.
TEST_F(PursuitBoardTest, RestoredGameAsksForItsBadgesAgain) {
    Begin();
    game->RunUntil(
        [this] { return game->services.store.GetInt("missionpursuit_r-missionpursuit_Is_Place_Known") == 1; });
    // Set after the phone has noted its answer, which is now out of date. The restored data has to
    // make the game forget the note, or the 31 badges would never be found.
    pursuit->participants.at(&game->Me()).score = 31;
    game->services.events.Propagate(CloudServiceDataLoadFinishedEvent());
    PassTo(pursuit->end + 1);
    Restart();
    EXPECT_TRUE(IsThere());
}

// Follows one number through its sources: 8 from the server, 1 earned here, those of a won level,
// and at last 40 from the server again. A higher total on the server replaces the lobby's own and
// is not added to it.
TEST_F(PursuitBoardTest, LobbyCountsBadgesOfAnotherPhone) {
    Begin();
    pursuit->participants.at(&game->Me()).score = 8;
    OpenLobby();
    const auto text = [](std::string_view place, std::string_view name) {
        return Scenes::FindNode(place)->FindNode(name)->Get<TextAdapter>()->GetText();
    };
    game->RunUntil([&] { return text("badges", "badgesText") == "8"; });
    game->Run(0.1f);
    EXPECT_EQ(text("lottery", "lotteryText"), "8/10");
    Event().lobby.ChangeBadges(1);
    game->Run(1);
    EXPECT_EQ(text("badges", "badgesText"), "9");
    EXPECT_EQ(text("lottery", "lotteryText"), "9/10");

    Events().Propagate(LevelEndedEvent(LevelResult::Win));
    // The badges of the level are still waiting here, while the open lobby already has to show
    // them with the 9 it had.
    const std::string all = std::to_string(9 + Event().lobby.Waiting().badges);
    game->Run(1);
    EXPECT_EQ(text("badges", "badgesText"), all) << "badges of a won level count once";
    pursuit->participants.at(&game->Me()).score = 40;
    game->manager->ClosePopup(true);
    OpenLobby();
    game->RunUntil([&] { return text("badges", "badgesText") == "40"; });
}

// Anna has just earned badges on her old phone, and no board shows them yet.
TEST_F(PursuitBoardTest, GameRestoredRightAfterItsFirstBadgesGetsItsPrize) {
    Begin();
    game->Run(1);
    // The board is not counted again for ten minutes, so it lacks the 31 badges when the restored
    // game first asks. That must not be taken as proof that there is no prize.
    game->server.secondsBetweenCounts = 600;
    pursuit->participants[&game->server.Player("anna")] = {.score = 31};
    game->RestoreGameOf("anna");
    game->Run(1);
    PassTo(pursuit->end + 1);
    Restart();
    ASSERT_TRUE(IsThere());
    OpenLobby();
    game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
}

// Play is over, but the server will compute the board once more. Until then the lobby shows no prize.
TEST_F(PursuitBoardTest, EventStaysForAGameRestoredRightAfterPlayEnded) {
    for (const bool opensLobby : {false, true}) {
        Begin();
        gameserver::AddRivals(game->server, *pursuit, 2, 8);
        // Keeps the score that is added below off the board for a while, although play is already
        // over.
        game->server.secondsBetweenCounts = 600;
        EndPlay();
        Restart();
        game->Run(1);
        pursuit->participants[&game->server.Player("anna")] = {.score = 31};
        game->RestoreGameOf("anna");
        game->Run(1);
        // Opening the lobby loads the board without Anna's row. Neither that answer nor the lack
        // of one may make the game drop the event.
        if (opensLobby) OpenLobby();
        game->Run(1);
        PassTo(pursuit->end + 1);
        Restart();
        EXPECT_TRUE(IsThere()) << (opensLobby ? "lobby was opened before the board was computed" : "");
        game.reset();
    }
}

TEST_F(PursuitBoardTest, EndedEventDisappearsForARestoredGameWithoutBadges) {
    Begin();
    gameserver::AddRivals(game->server, *pursuit, 2, 8);
    game->RestoreGameOf("anna");
    game->Run(1);
    PassTo(pursuit->end + 1);
    game->AskForEvents();
    game->Run(1);
    // Opening the menu is enough to remove the event here; no restart is needed once the server
    // has said that there are no badges.
    game->OpenMainMenu();
    EXPECT_FALSE(IsThere());
}

// The button stays hidden until the server has said whether the player has badges.
TEST_F(PursuitBoardTest, EndedEventHidesItsButtonWithoutBadges) {
    for (const int badges : {0, 31}) {
        Begin();
        pursuit->participants[&game->server.Player("anna")] = {.score = badges};
        game->RestoreGameOf("anna");
        PassTo(pursuit->end + 1);
        // Spoils only the next request. The first start gets no usable answer and has to hide the
        // button even from a player with 31 badges; the second start gets the real one and shows
        // it to that player alone.
        game->server.Next("GET /token/player_event/r-missionpursuit/leaderboard/history/", {.status = 503});
        for (const bool isAnswered : {false, true}) {
            Restart();
            game->Run(1);
            EXPECT_EQ(bool(Scenes::FindNode("missionPursuitButton")), isAnswered && badges > 0);
        }
        game.reset();
    }
}

// The player who used this phone before had no prize to wait for.
TEST_F(PursuitBoardTest, RestoredGameGetsItsPrizeFromAClosedBoard) {
    Begin();
    gameserver::AddRivals(game->server, *pursuit, 20, 80);
    pursuit->participants[&game->server.Player("anna")] = {.score = 90};
    EarnFirst(1);
    EndPlay();
    PassTo(pursuit->end + 1);
    Restart();
    OpenLobby();
    // The first player's board is complete and brings him nothing, so the event goes. That result
    // is his own, and restoring Anna's game must bring the event back at once, without a restart.
    game->RunUntil([this] { return Event().lobby.stored.leaderboard.Get().isCompleted; });
    Restart();
    ASSERT_FALSE(IsThere());
    game->RestoreGameOf("anna");
    ASSERT_TRUE(IsThere());
    OpenLobby();
    game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
}

TEST_F(PursuitBoardTest, PrizeCanStillBeWonWhenPlayIsExtended) {
    Begin();
    gameserver::AddRivals(game->server, *pursuit, 12, 80);
    EarnFirst(1);
    EndPlay();
    OpenLobby();
    // The game now holds a complete board on which 1 badge wins nothing. After the extension this
    // board must no longer decide.
    game->RunUntil([this] { return Event().lobby.stored.leaderboard.Get().isCompleted; });
    // Both times move together, so the event stays open as long after its end as before. The clock
    // stands one second after the old end of play, which leaves almost three more days to earn.
    // The higher version goes with the changed times.
    for (std::int64_t* time : {&pursuit->end, &pursuit->terminated}) *time += 3 * Day;
    ++pursuit->configVersion;
    Restart();
    ASSERT_FALSE(Event().lobby.IsMainFinished());
    Event().lobby.ChangeBadges(90);
    OpenLobby();
    Tap("boardButton");
    // The new badges add to the old one: 1 + 90 = 91.
    game->RunUntil([this] { return Counted(*pursuit) == 91; });
    game->Run(1);
    PassTo(pursuit->end + 1);
    Restart();
    ASSERT_TRUE(IsThere());
    OpenLobby();
    game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
}

TEST_F(PursuitBoardTest, RankIsNotFinalWhileTheServerIsCounting) {
    Begin();
    game->server.secondsBetweenCounts = 600;
    gameserver::AddRivals(game->server, *pursuit, 2, 8);
    EndPlay();
    // Reaches the server after the board was last counted. The score is there, but the board does
    // not reflect it yet, so no rank on it can be final.
    Event().lobby.ChangeBadges(20);
    OpenLobby();
    game->RunUntil([this] { return Counted(*pursuit) == 20; });
    game->Run(1);
    EXPECT_FALSE(Event().leaderboardTab.IsRankFinal());
    // 11 minutes are 660 seconds, more than the 600 between two counts, so the next board includes
    // the 20 badges.
    game->Pass(std::chrono::minutes(11));
    OpenLobby();
    game->RunUntil([this] { return Event().leaderboardTab.IsRankFinal(); });
    EXPECT_TRUE(Event().leaderboardTab.CanClaim());
}

// The player's badges reach the server just before the end. The answer with a board that lacks them comes just after
// it.
TEST_F(PursuitBoardTest, PrizeSurvivesABoardFromBeforeTheEnd) {
    Begin();
    gameserver::AddRivals(game->server, *pursuit, 12, 80);
    PassTo(pursuit->end - 60);
    game->server.secondsBetweenCounts = 600;
    EarnFirst(100);
    // Asked no earlier than 60 seconds before the end, an answer that is 61 seconds late arrives
    // after it. The game must not take a board for final just because it came after the end.
    game->server.Next("GET /token/player_event/r-missionpursuit/leaderboard/", {.late = 61});
    std::optional<ServerRequestingResult> loaded;
    Event().leaderboardTab.Load({*game->manager, [&loaded](ServerRequestingResult result) { loaded = result; }});
    // Lets the request leave before the clock jumps, otherwise it would be asked after the end.
    game->Run(0.3f);
    PassTo(pursuit->end + 1);
    game->RunUntil([&loaded] { return loaded.has_value(); });
    EXPECT_FALSE(Event().leaderboardTab.IsRankFinal());
    Restart();
    ASSERT_TRUE(IsThere());
    OpenLobby();
    game->RunUntil([this] { return Event().leaderboardTab.CanClaim(); });
}

TEST_F(PursuitBoardTest, PrizeSurvivesAnEmptyBoard) {
    Begin();
    EarnFirst(5);
    PassTo(pursuit->end + 1);
    Restart();
    const std::string board = "GET /token/player_event/r-missionpursuit/leaderboard/history/";
    // A proper answer, but without any rows. Loading succeeds, and still the game may neither
    // offer a prize nor conclude that there is none.
    game->server.Next(board, {.status = 200, .body = R"({"player_rank_data": [], "position": -1, "score": 0})"});
    // The first round gets the empty board and the second the real one. The restart in between
    // must keep the event, so that the second can happen at all.
    for (const bool isMade : {false, true}) {
        std::optional<ServerRequestingResult> loaded;
        Event().leaderboardTab.Load({*game->manager, [&loaded](ServerRequestingResult result) { loaded = result; }});
        game->RunUntil([&loaded] { return loaded.has_value(); });
        EXPECT_EQ(loaded, ServerRequestingResult::Success);
        EXPECT_EQ(Event().leaderboardTab.CanClaim(), isMade);
        Restart();
        ASSERT_TRUE(IsThere());
    }
}

TEST_F(PursuitBoardTest, PrizeSurvivesABoardRowWithoutItsRank) {
    Begin();
    EarnFirst(5);
    PassTo(pursuit->end + 1);
    Restart();
    // The player is alone on this board, so the first row is his. The prize then has to follow
    // from what else the answer says.
    game->server.Next("GET /token/player_event/r-missionpursuit/leaderboard/history/",
                      {.without = "/player_rank_data/0/rank"});
    std::optional<ServerRequestingResult> loaded;
    Event().leaderboardTab.Load({*game->manager, [&loaded](ServerRequestingResult result) { loaded = result; }});
    game->RunUntil([&loaded] { return loaded.has_value(); });
    EXPECT_TRUE(Event().leaderboardTab.CanClaim());
}

TEST_F(PursuitBoardTest, PrizeCannotBeClaimedEarlyWithThePhoneClockAhead) {
    Begin();
    EarnFirst(5);
    game->lines->time->MarkTimeNotSyncedWithServer();
    // Moves only the phone's clock, while the server's time stands still. The lobby believes that
    // play is over, but the prize has to wait for the server.
    game->services.clock.Pass(std::chrono::seconds(pursuit->end - Day + 1 - game->server.time));
    EXPECT_TRUE(Event().lobby.IsMainFinished()) << "play is over by the phone's clock";
    std::optional<ServerRequestingResult> loaded;
    Event().leaderboardTab.Load({*game->manager, [&loaded](ServerRequestingResult result) { loaded = result; }});
    game->RunUntil([&loaded] { return loaded.has_value(); });
    EXPECT_EQ(loaded, ServerRequestingResult::Success);
    EXPECT_FALSE(Event().leaderboardTab.CanClaim());
}

TEST_F(PursuitBoardTest, DicePointsCountForTheRunningPeriod) {
    Begin();
    // Gives one dice, rolls it and hands in the result. The points are random for the test, so it
    // adds them up itself and expects the server to hold the sum.
    const auto play = [this] {
        Event().lobby.ChangeDices(1);
        Event().diceGame.Roll();
        return Event().diceGame.SubmitScore();
    };
    int points = play();
    game->RunUntil([&] { return Counted(*period) == points; });
    Restart();
    points += play();
    game->RunUntil([&] { return Counted(*period) == points; });
    EXPECT_EQ(Event().diceGame.GetScore(), points);
    const std::string update = "POST /token/player_event/leaderboard/update_score/";
    for (const bool startsAnew : {true, false}) {
        // Remembered before playing, so that the wait below ends only when the refused request has
        // really been made.
        const std::size_t asked = game->server.Asked(update).size();
        game->server.Next(update, {.status = 503});
        points += play();
        game->RunUntil([&] { return game->server.Asked(update).size() > asked; });
        game->Run(0.5f);
        // Points refused by the server have to be sent again in both ways the player can go on:
        // with a new start, or just by returning to the menu.
        startsAnew ? Restart() : game->OpenMainMenu();
        game->RunUntil([&] { return Counted(*period) == points; });
    }

    game->Pass(std::chrono::days(3));
    EXPECT_FALSE(MissionPursuitGameEvent::Active());
    // The period is over, so these points are left out of the sum and must not change the score on
    // the server.
    play();
    OpenLobby();
    Tap("diceButton");
    game->RunUntil([] { return !MissionPursuitGameEvent::All().front()->score.Players().Players.empty(); });
    EXPECT_EQ(Counted(*period), points);
}

// The phone was asleep with the menu open.
TEST_F(PursuitBoardTest, OfflineScoresAreSentWhenThePhoneIsOnlineAgain) {
    Begin();
    game->Run(1);
    // Both scores, the badges and the dice points, are made without a connection and have to be
    // kept until there is one.
    game->device.isOnline = false;
    Event().lobby.ChangeBadges(5);
    Event().lobby.ChangeDices(1);
    Event().diceGame.Roll();
    const int points = Event().diceGame.SubmitScore();
    game->Run(1);
    game->device.isOnline = true;
    // The game has to get the time again first. No restart and no menu follows, so the scores must
    // be sent on their own.
    game->lines->time->MarkTimeNotSyncedWithServer();
    game->RunUntil([&] { return Counted(*pursuit) == 5 && Counted(*period) == points; });
}

TEST_F(PursuitBoardTest, DiceTabSaysWhenPointsNoLongerCount) {
    Begin();
    OpenLobby();
    Tap("diceButton");
    // Compared only with itself and not with a fixed text, so the wording may change freely. One
    // step must be enough to update the open tab.
    const auto hint = [] { return Scenes::FindNode("hint")->Get<TextAdapter>()->GetText(); };
    const std::string before = hint();
    game->Pass(std::chrono::days(3));
    game->Step();
    EXPECT_NE(hint(), before);
}

TEST_F(PursuitBoardTest, DevOptionsWorkWithoutAServer) {
    Begin();
    // Forgets what Begin has sent, so the check below sees only requests made in mock mode.
    game->server.requests.clear();
    DevOptions::Run("Mission Pursuit", "Enable Mock Behaviour");
    DevOptions::Run("Mission Pursuit", "Change Badges", {"7"});
    game->RunUntil([this] {
        // Asks again on every turn until the made-up board is there. It holds more than 30 places,
        // though no rivals were added to the server.
        Event().leaderboardTab.Load({});
        return Event().leaderboardTab.Places().all.size() > 30;
    });
    EXPECT_EQ(Event().leaderboardTab.Places().mine->score, 7);
    EXPECT_THAT(game->server.Asked("POST /token/player_event/leaderboard/update_score/"), IsEmpty());
    DevOptions::Run("Mission Pursuit", "Disable Mock Behaviour");
    DevOptions::Run("Mission Pursuit", "Give Dice 10");
    EXPECT_EQ(Event().lobby.Dices(), 10);
    const int day = Event().lobby.Day();
    DevOptions::Run("Mission Pursuit", "Next Day");
    EXPECT_EQ(Event().lobby.Day(), day + 1);
    // The skipped day is saved as a time offset under a key with the event's name, so it belongs
    // to this lobby alone.
    EXPECT_TRUE(game->services.store.HasKey(
        "_time_helper_time_offset_mission_pursuit_lobby_time_missionpursuit_r-missionpursuit"));
}

// Checks nothing by itself; it makes pictures for people to look at. Each tab is taken in English
// and in Persian, which runs from right to left, and both during play and after it.
TEST_F(PursuitBoardTest, SavesPictures) {
    Begin(Stage::Show::Pictures);
    gameserver::AddRivals(game->server, *pursuit, 24, 120);
    gameserver::AddRivals(game->server, *period, 24, 3400);
    Event().lobby.ChangeBadges(61);
    Event().lobby.ChangeDices(5);
    const auto save = [&](std::string_view tab, const std::string& name) {
        for (const char* language : {"en", "fa"}) {
            // Set before the lobby opens, so that its texts are made in this language. The lobby
            // is closed after each picture for the same reason.
            game->localization.SetCurrentLanguageCode(language);
            OpenLobby();
            Tap(tab);
            game->Run(0.7f);
            game->stage.SavePicture(name + "-" + language);
            game->manager->ClosePopup(true);
            game->Step();
        }
    };
    save("boardButton", "pursuit-board");
    save("diceButton", "pursuit-dice-board");
    // The same two tabs follow once more, now in the state they have when nothing can be earned
    // any longer.
    EndPlay();
    save("boardButton", "pursuit-finish");
    save("diceButton", "pursuit-finish-dice");
}

}  // namespace
