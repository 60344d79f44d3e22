/*
 * Plays random but repeatable courses of play and then checks, by the scores the server holds,
 * that prizes went to the right people. One seeded source of chance drives both what the players
 * do and how the line misbehaves, so a course number replays the same story. Play earns on a bad
 * line, settles on a good one, jumps past the end, and does the same again with looking and
 * claiming in place of earning. Take records each prize by the coins it brought, and ExpectPrizes
 * compares that record with the final ranks.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <map>

#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/BadLine.h"
#include "tests/support/server/Contests.h"
#include "tests/support/server/Pursuit.h"
#include "ui/popups/Popup_WaitBox.h"

namespace {

using Contest::ContestEventController;
using MissionPursuit::MissionPursuitController;
using ObjectiveLeague::ObjectiveLeagueEventController;

// Two people take turns on one phone, each with his own restored game, and compete in every event that has a final
// board. They earn points, look at boards, restart the game and come back late, while the connection delays, loses and
// refuses answers.
struct PrizesOnABadLine {
    // The course number is the seed. Boards are counted only every 600 seconds, so a board can lag
    // behind the scores and the game has to cope with that.
    explicit PrizesOnABadLine(int course) : random(static_cast<std::uint64_t>(course)) {
        for (const std::string& person : people) game.server.Player(person);
        game.server.secondsBetweenCounts = 600;
        for (gameserver::Event* event : {&archery, &league, &pursuit}) AddRivals(game.server, *event, 9, 60);
    }

    // --- Time and the phone

    void Run(int seconds) {
        // Goes second by second rather than in one jump, so that the game gets its turn to handle
        // timers and late answers after each of them.
        for (; seconds > 0; --seconds) {
            game.Pass(std::chrono::seconds(1));
            game.Run(0.2f);
        }
    }
    void Restart() {
        game.manager->ClosePopup(true);
        game.Step();
        // The life times were built from the live ops and the asset manager, so they go first and
        // are built again last.
        game.lifeTimes.reset();
        game.assetManager.reset();
        game.liveOps.reset();
        // Registered before the rest is built, so a lookup from here on finds this object and not
        // the one just destroyed.
        ServiceLocator::Register(game.liveOps.emplace());
        game.assetManager.emplace();
        game.lifeTimes.emplace(game.port, *game.liveOps, *game.assetManager,
                               EventLifeTimeManager::Settings{.keys = "EventsLifeTimeV2"});
        // The time comes straight from the server object and not over the line, so a lost answer
        // cannot keep the restarted game from knowing it.
        game.lines->time->RefreshTimeSyncWithServer(game.server.time);
        ComeBack(2);
    }
    void ComeBack(int seconds) {
        game.lifeTimes->Initialize({});
        Run(seconds);
        game.OpenMainMenu();
    }
    void RestoreTheOther() {
        // The swap comes first because the user ID and the note both read people[0]. The ID is set
        // before the event is sent, so listeners already see the new player.
        std::swap(people[0], people[1]);
        game.lines->userProfile->SetGlobalUserID(people[0]);
        game.services.events.Propagate(CloudServiceDataLoadFinishedEvent());
        game.Start();
        Restart();
        Note("restores his game");
    }
    void Note(const std::string& what) { story += fmt::format("\n  {} {}", people[0], what); }

    // --- What they do

    void Earn() {
        // The added 1 keeps a turn from being worthless. All events get the same draw: with 5
        // points the league score grows by 25.
        const int points = 1 + static_cast<int>(random.Index(30));
        for (const auto& contest : game.liveOps->FindAll<ContestEventController>()) contest->Debug_AddBadges(points);
        for (const auto& played : game.liveOps->FindAll<MissionPursuitController>())
            if (!played->lobby.IsMainFinished()) played->lobby.ChangeBadges(points);
        for (const auto& played : game.liveOps->FindAll<ObjectiveLeagueEventController>()) {
            played->StartEvent();
            played->ChangeScore(20 + points);
            played->Join({});
        }
        game.manager->ClosePopup(true);
        game.OpenMainMenu();
        Note("earns points");
    }
    // Each board is awaited before the game is asked about a prize, since the right to claim
    // depends on what was loaded.
    void Look() {
        for (const auto& contest : game.liveOps->FindAll<ContestEventController>()) {
            Await([&](auto onDone) { contest->LoadBoards(onDone); });
            if (contest->CanClaimPrizes()) Take("archery", [&] { contest->ClaimPrizes({}); });
        }
        for (const auto& played : game.liveOps->FindAll<ObjectiveLeagueEventController>()) {
            Await([&](auto onDone) { played->LoadLeaderboard(onDone); });
            if (played->CanClaimEventReward()) Take("league", [&] { played->ClaimEventReward({}); });
        }
        for (const auto& played : game.liveOps->FindAll<MissionPursuitController>()) {
            Await([&](auto onDone) { played->leaderboardTab.Load(onDone); });
            if (played->leaderboardTab.CanClaim()) Take("pursuit", [&] { played->leaderboardTab.Claim(); });
        }
        game.OpenMainMenu();
    }
    template <class Ask>
    void Await(Ask ask) {
        constexpr int Patience = 400;  // some requests follow each other, and all may be late
        const Ref<GameState> box = game.manager->OpenPopup<Popup_WaitBox>("").Get();
        bool isAnswered = false;
        // The result is ignored on purpose: a refusal is an answer too, and only silence fails the
        // course.
        ask(Delegate<ServerRequestingResult>(game.port, [&](ServerRequestingResult) { isAnswered = true; }));
        for (int second = 0; second < Patience && !isAnswered; ++second) Run(1);
        EXPECT_TRUE(isAnswered) << "request is never answered after" << story;
        if (box) box->Close();
    }
    template <class Claim>
    void Take(const std::string& event, Claim claim) {
        // Judges a claim by the coins and not by what the game says about it. Popups are closed
        // before the second look at the coins, so a payment made on closing counts as well. A
        // second payment for the same event makes the count 2, which ExpectPrizes rejects.
        const int before = game.player->profiler.CoinCount();
        claim();
        game.manager->ClosePopup(true);
        if (game.player->profiler.CoinCount() > before) ++prizes[people[0] + event];
        Note("claims the prize of the " + event + " event");
    }

    void Live(int actions, bool isOver) {
        for (; actions > 0; --actions) {
            // Drawn anew for each action, so good and bad stretches mix within one course.
            line.isBad = random.Index(3) > 0;
            switch (random.Index(6)) {
                case 0:
                    Restart();
                    break;
                case 1:
                    RestoreTheOther();
                    break;
                case 2:
                    Run(static_cast<int>(random.Index(20)));
                    Look();
                    break;
                case 3:
                    // Hours may pass only after the end. Earlier, such a jump could carry the
                    // events out of the time in which points can still be earned.
                    if (isOver) game.Pass(std::chrono::hours(random.Index(12)));
                    ComeBack(5);
                    break;
                default:
                    isOver ? Look() : Earn();
            }
        }
        line.isBad = false;
    }
    // Both come back a few times while the connection is good.
    void Settle() {
        // Six swaps are an even number: each person gets three turns, and the phone ends up with
        // the one who held it before.
        for (int turn = 0; turn < 6; ++turn) {
            RestoreTheOther();
            ComeBack(20);
            Look();
        }
    }

    void Play() {
        // Settling before the end lets points earned on the bad line still reach the server in
        // time.
        Live(14, false);
        Settle();
        game.Pass(std::chrono::seconds(archery.end - game.server.time) + std::chrono::minutes(random.Index(60)));
        Live(14, true);
        // An hour is longer than the 600 seconds between counts, so the last visits can find a
        // board with the final scores.
        game.Pass(std::chrono::hours(1));
        Settle();
    }
    // By the server's scores, the first three players of each event must have a prize, and nobody more than one.
    void ExpectPrizes(int course) {
        for (const std::string& person : people)
            for (const auto& [name, event] :
                 {std::pair("archery", &archery), {"league", &league}, {"pursuit", &pursuit}}) {
                const int score = ScoreOf(*event, game.server.Player(person));
                int rank = 1;
                // Only strictly higher scores push a player down, so equals share a rank: 50, 40
                // and 40 points give ranks 1, 2 and 2.
                for (const auto& [other, part] : event->participants) rank += part.score.value_or(0) > score;
                const int given = prizes[person + name];
                EXPECT_LE(given, 1) << person << " gets at most one prize in the " << name << " of course " << course
                                    << story;
                if (score > 0 && rank <= 3)
                    EXPECT_EQ(given, 1) << person << name << ": a place among the first three brings a prize, course "
                                        << course << story;
            }
    }
    // A player who never joined and one who joined without sending a score both count as 0, and 0
    // points demand no prize.
    static int ScoreOf(const gameserver::Event& event, gameserver::Player& player) {
        const auto part = event.participants.find(&player);
        return part == event.participants.end() ? 0 : part->second.score.value_or(0);
    }

    RecordedLog log;  // keeps the expected failures out of the test's own log
    Random random;
    OnlineEvents game;
    gameserver::Event& archery = gameserver::AddArchery(game.server);
    gameserver::Event& league = AddLeague(game.server, "DevodOvoziv");
    gameserver::Event& pursuit = gameserver::AddPursuit(game.server);
    // Needs the server and the random source, so both are declared above it. The events above are
    // references into the same server.
    BadLine line{game.server, random};
    std::string people[2] = {"advertising", "anna"};  // the first one is using the phone
    // Keyed by person and event, as in "annaleague". It lives outside the game, so restarts and
    // restored games do not touch it.
    std::map<std::string, int> prizes;
    std::string story;
};

// The environment can ask for more courses (PRIZE_COURSES=500), and for another first one (PRIZE_COURSE=500).
TEST(PrizesOnABadLineTest, GivesEachPrizeOnceToItsOwner) {
    const auto setting = [](const char* name, int usual) {
        const char* value = std::getenv(name);
        return value ? std::atoi(value) : usual;
    };
    // With PRIZE_COURSE=500 alone, courses 500, 501 and 502 are played.
    const int first = setting("PRIZE_COURSE", 0), courses = setting("PRIZE_COURSES", 3);
    // Stops after the first failed course, so that the output tells one story. Each course has its
    // own game and server.
    for (int course = first; course < first + courses && !testing::Test::HasFailure(); ++course) {
        PrizesOnABadLine played(course);
        played.Play();
        played.ExpectPrizes(course);
    }
}

}  // namespace
