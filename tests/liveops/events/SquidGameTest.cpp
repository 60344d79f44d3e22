/*
 * Takes one player through a survival event on a simulated server: a wait, three steps of three
 * boards, then a shared grand prize. The fixture moves the clock with Pass, wins boards with Win,
 * waits for the server's tickets with AwaitTickets and collects rewards with Visit; Survive chains
 * these for whole steps. Tests inspect the controller's status, the server's participants, the
 * requests it received and the stored keys. Restarting on a copied or dying store shows what
 * survives a kill. The lobby fixtures drive the same event through its buttons and save pictures.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/squidgame/SquidGameAnalytics.h"
#include "liveops/events/squidgame/SquidGameEventController.h"
#include "liveops/events/squidgame/SquidGamePopups.h"
#include "liveops/events/squidgame/lobby/State_SquidGameLobby.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/Contests.h"
#include "ui/rewards/Popup_ClaimReward.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/transitions/GameTransitionManager.h"
#include "ui/widgets/ScalableGridLayout.h"

namespace {

using namespace SquidGame;
using std::chrono::seconds;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int Length = 600;  // seconds of each step, and of the wait before the first one
// Start of the request that reports a finished step. Tests use it both to script the server's
// answers and to count the reports.
const std::string Report = "POST /token/player_event/ticket/purchase/";

struct HeardReports : IAnalyticsProvider {
    // The provider is handed over to AnalyticsManager, so it writes into a list that the test
    // keeps. That list must live as long as events can still arrive.
    explicit HeardReports(std::vector<std::string>& heard) : heard(heard) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        if (const auto fact = As<AnalyticsData_SquidGame>(event)) heard.push_back(fact->DefaultActivityName());
    }
    std::vector<std::string>& heard;
};

// The player leaves the map when the lobby opens, and comes back without any delay.
struct LobbyPlace : GameTransitionManager {
    void GoToLevel(BoardConfig&, int) override {}
    bool IsInCampaign() const override { return false; }
    // The map counts as shown whenever no state is current, so closing the lobby's state is all
    // that GoToMap has to do.
    bool IsInMap() const override { return !GameManager::Instance()->CurrentState(); }
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool, Delegate<>) override {
        GameManager::Instance()->CloseCurrentState();
    }
};

// A player who has joined in time, when the wait before the first step begins.
struct SquidGameTest : testing::Test {
    // `event` is created on `game.server`, so `game` must stay declared before it. Restart comes
    // last: the game then starts with the services, the configuration and the prices in place.
    explicit SquidGameTest(Stage::Show show = Stage::Show::Nothing)
        : game(show), event(gameserver::AddSurvival(game.server, Length)) {
        ServiceLocator::Register(levelFiles);
        ServiceLocator::Register(place);
        game.Configure("configurations/DarkInTransitionEffect");
        // The first number is how many steps the player has finished, the second is the index of
        // the running step he returns to. Someone who finished one step and missed the next gets
        // `survival_1_2`.
        for (const char* way : {"0_1", "0_2", "1_2"})
            game.market.prices.emplace(fmt::format("survival_{}", way), Money(50, "IRR"));
        game.Restart(game.services.store);
    }
    // Looks the controller up on every call because a restart or new event data replaces the
    // object. Don't keep the reference across either.
    SquidGameEventController& Survival() { return game.Find<SquidGameEventController>(); }
    int Coins() { return game.player->profiler.CoinCount(); }
    // Throws if the server does not know the player as a participant.
    gameserver::Event::Participant& Part() { return event.participants.at(&game.Me()); }

    // Moves the clock and then lets the game run for a little over a second, so that it can react
    // to the new time.
    void Pass(int time) {
        game.Pass(seconds(time));
        game.Run(1.1f);
    }
    // Asks for the current board before every win, since a counted win moves on to the next one.
    // Three wins in a row finish a step; outside a running step they change nothing.
    void Win(int boards = 1) {
        for (int wins = 0; wins < boards; ++wins) Survival().Win(Survival().CurrentBoard());
    }
    // Stands for a look into the lobby. The participants must be loaded before OnLobbySeen, which
    // hands over a reward that is due; the popup this may open is closed again.
    void Visit() {
        Survival().Open();
        game.RunUntil([this] { return !Survival().IsLoadingParticipants(); });
        Survival().OnLobbySeen();
        game.manager->ClosePopup(true);
    }
    // `count` is the total over the whole event, not the number of new tickets.
    void AwaitTickets(std::size_t count) {
        game.RunUntil([this, count] { return Part().tickets.size() == count; });
    }
    // Gets the player through the first `steps` steps.
    void Survive(int steps) {
        // FinishStep leads from the previous step into the one that has just begun. Afterwards the
        // player has `steps` tickets and no reward due, and the clock stands in the step he has
        // just finished, so one more Pass(Length) is needed to end it.
        for (int step = 0; step < steps; ++step) {
            Pass(Length);
            Survival().FinishStep();
            Win(3);
            AwaitTickets(step + 1);
            Visit();
        }
    }

    OnlineEvents game;
    LobbyPlace place;
    LevelCatalogue levelFiles;
    gameserver::Event& event;
};

// --- The server's data

TEST_F(SquidGameTest, PhaseFollowsFromTheTimePassed) {
    using enum SquidGameState::Phase;
    SquidGameMetaData data = Survival().Data();
    data.steps[1].eventLength = 0;  // this step is skipped
    const struct {
        int passed;
        SquidGameState::Phase phase;
        // Step -1 means that no step is running. `inPhase` counts from the start of the phase and
        // `left` becomes negative after its end: 3010 is 1210 seconds after 1800, and the last
        // phase lasts 1200, which leaves -10. At 1200 the empty step 1 is passed over and step 2
        // begins.
        int step, inPhase, left;
    } cases[] = {{-10, PreStep, -1, -10, 610},   {599, PreStep, -1, 599, 1}, {600, Step, 0, 0, 600},
                 {1199, Step, 0, 599, 1},        {1200, Step, 2, 0, 600},    {1800, PostStep, -1, 0, 1200},
                 {3010, PostStep, -1, 1210, -10}};
    for (const auto& [passed, phase, step, inPhase, left] : cases) {
        const SquidGameState state = data.StateAt(data.originTime + passed);
        EXPECT_TRUE(state.IsSamePhase({phase, step})) << passed;
        EXPECT_EQ(state.passed, inPhase) << passed;
        EXPECT_EQ(state.left, left) << passed;
    }
}

TEST_F(SquidGameTest, RejectsInvalidData) {
    using Data = SquidGameMetaData;
    // Each entry spoils one field and names the complete message expected for it. Step 2 needs two
    // revive packages because a player can return to it with no or one finished step.
    const std::pair<void (*)(Data&), std::string_view> cases[] = {
        {[](Data& data) { data.steps.clear(); }, "field 'steps' is empty"},
        {[](Data& data) { data.steps[1].eventLength = 0; }, "step 1: 'eventLength' is not above 0"},
        {[](Data& data) { data.steps[0].boards.clear(); }, "step 0: 'boards' is empty"},
        {[](Data& data) { data.steps[0].boards[1].resourcePath = "levels/level0"; },
         "step 0: there is no board levels/level0"},
        {[](Data& data) { data.steps[0].boards[1].resourcePath = "levels/../x"; },
         "\"levels/../x\" does not lie in levels"},
        {[](Data& data) { data.steps[2].reviveOverStep.pop_back(); },
         "step 2: 'reviveOverStep' has fewer than 2 packages"},
        {[](Data& data) { data.steps[2].votes = {1}; }, "step 2: 'votes' has fewer than 2 numbers"},
    };
    // A fresh copy per case keeps one spoiled field from hiding the next.
    for (const auto& [spoil, expected] : cases) {
        SquidGameMetaData data = Survival().Data();
        spoil(data);
        try {
            data.Check();
            ADD_FAILURE() << expected;
        } catch (const std::invalid_argument& reason) {
            EXPECT_EQ(reason.what(), expected);
        }
    }
}

TEST_F(SquidGameTest, PlayersWithTooManyCoinsCannotJoin) {
    SquidGameMetaData data = Survival().Data();
    // The limit itself still admits the player; one coin more than the limit does not.
    data.maxCoin = Coins();
    EXPECT_TRUE(data.InternalCanJoin());
    data.maxCoin = Coins() - 1;
    EXPECT_FALSE(data.InternalCanJoin());
}

// --- A player's way

TEST_F(SquidGameTest, StepPaysOnceAfterItsBoardsAreWonInARow) {
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Waiting);
    Win();
    EXPECT_EQ(Survival().CurrentBoard().index, 0) << "win before the first step does not count";

    Pass(Length);
    EXPECT_FALSE(Survival().HasBegun()) << "first step begins only after the full waiting time";
    Pass(1);
    ASSERT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
    ASSERT_TRUE(Survival().CanPlay());
    Win(2);
    const SquidGameBoard third = Survival().CurrentBoard();
    EXPECT_EQ(third.index, 2);
    EXPECT_EQ(Survival().Load(third)->name, "level13");
    // A loss breaks the row and leads back to board 0. The board kept in `third` can still be won
    // afterwards, and that completes the step.
    Survival().Lose(third);
    EXPECT_EQ(Survival().CurrentBoard().index, 0);
    Survival().Win(third);  // he has paid coins to continue the level
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::RewardDue);
    EXPECT_FALSE(Survival().CanPlay());
    AwaitTickets(1);

    const int coins = Coins();
    // The first visit pays the 50 coins, the second must add nothing.
    for (int visits = 0; visits < 2; ++visits) Visit();
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_EQ(Survival().Participants(), 1);
    EXPECT_EQ(Survival().LotteryCode(), Part().tickets[0].code);
    for (const auto& [ticket, shown] : {std::pair(R"({"id": 1})", "..."), std::pair(R"({"ticket": ""})", "???")}) {
        game.server.Next(fmt::format("GET /token/player_event/{}/ticket/list/", event.repetition),
                         {.body = fmt::format(R"({{"tickets": [{}]}})", ticket)});
        Visit();
        EXPECT_EQ(Survival().LotteryCode(), shown);
    }
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Through);
    for (const int vote : {1, 0}) Survival().Vote(vote);
    EXPECT_EQ(Survival().Stored().vote.Get(), 1) << "vote cannot be changed";
    // The next step has not begun yet, so this must leave the player in step 0.
    Survival().FinishStep();
    EXPECT_EQ(Survival().CurrentStep(), 0);

    int changes = 0;
    const Connection lobby = Survival().OnChanged.Connect(game.port, [&changes] { ++changes; });
    Pass(Length);
    EXPECT_EQ(changes, 1) << "OnChanged is raised once when the next step begins";
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::CanGoOn);
    // The second tap must not skip a step: the player arrives in step 1 with a new row of boards
    // and a new vote.
    for (int taps = 0; taps < 2; ++taps) Survival().FinishStep();
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
    EXPECT_EQ(Survival().CurrentStep(), 1);
    EXPECT_EQ(Survival().CurrentBoard().index, 0);
    EXPECT_FALSE(Survival().Stored().voted.Get());
}

// The server is away for longer than the game keeps trying, and then the game restarts.
TEST_F(SquidGameTest, StepFinishedOfflineIsReportedAfterARestart) {
    constexpr int Tries = 12;
    Pass(Length);
    game.server.Next(Report, {.status = 503, .times = Tries});
    Win(3);
    for (int tries = 1; tries <= Tries; ++tries) {
        // Skips the wait before the next try. Each round then runs until the server has received
        // exactly one more report.
        if (tries > 1) game.services.scheduler.AdvanceTime(33);
        game.RunUntil([&] { return std::ssize(game.server.Asked(Report)) == tries; });
        game.Run(0.1f);
    }
    EXPECT_THAT(Part().tickets, IsEmpty());

    // The restarted game gets a copy of the store, which must contain the unsent report. It is
    // sent once, making Tries + 1 requests in total, and the second restart must not add another.
    MemoryStore disk = game.services.store;
    game.Restart(disk);
    AwaitTickets(1);
    EXPECT_EQ(Part().tickets[0].prize, 1);
    game.Run(0.5f);
    game.Restart(disk);
    game.Run(0.5f);
    EXPECT_THAT(game.server.Asked(Report), SizeIs(Tries + 1)) << "reported step is not reported again";
    // The game writes to the store it was started with, so it has to leave the local one before
    // that goes out of scope.
    game.Restart(game.services.store);
}

TEST_F(SquidGameTest, FinishedStepAndItsReportAreSavedTogether) {
    Pass(Length);
    Win(2);
    // Two of three boards are won here, so in each round below a single win finishes the step.
    const MemoryStore owned = game.services.store;
    int finished = 0;
    for (int writes = 0; writes < 6; ++writes) {
        DyingStore dying(owned, writes);
        game.Restart(dying);
        // The refused report stays pending, so its entry can still be found in the store.
        game.server.Next(Report, {.status = 503});
        Win();
        const std::string id = Survival().Data().GetId();
        const bool isCompleted = dying.disk.GetInt(id + "_Main_SquidGame_stepCompleted") == 1;
        EXPECT_EQ(dying.disk.GetString(id + "_Main").find("stepIndex") != std::string::npos, isCompleted) << writes;
        finished += isCompleted;
        game.Restart(game.services.store);
    }
    // Limits from 0 to 5 must include one that cuts the save off and one that lets it through;
    // otherwise the comparison above would say little.
    EXPECT_GT(finished, 0);
    EXPECT_LT(finished, 6);
}

// --- Out, and back

TEST_F(SquidGameTest, RevivedPlayerContinuesInTheRunningStep) {
    Survive(1);
    Pass(Length);
    Survival().FinishStep();
    Win();
    EXPECT_FALSE(Survival().RevivePackage());
    Pass(Length);
    ASSERT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Out);
    EXPECT_EQ(Survival().RevivePackage()->sku, "survival_1_2");
    // This board belongs to the step that has ended. The index stays at 1, the value reached by
    // the one win in time.
    const SquidGameBoard late = Survival().CurrentBoard();
    Survival().Win(late);
    EXPECT_EQ(Survival().CurrentBoard().index, 1) << "win after the end of its step does not count";

    for (int taps = 0; taps < 2; ++taps) Survival().Revive();
    EXPECT_FALSE(Survival().CanRevive()) << "revive cannot be bought again during its payment";
    game.liveOps->Pause();  // new data replace the event object
    game.liveOps->Settle();
    // The answer reaches a controller that did not start the payment. It must end the stored
    // payment there, so that the player can buy again.
    game.market.Refuse("survival_1_2");
    game.Run(0.5f);
    EXPECT_NE(game.TakeMessage(), "");
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Out);
    EXPECT_FALSE(Survival().WasPaymentInterrupted());
    Survival().Revive();
    game.market.Pay("survival_1_2");
    // Three calls of Revive give two purchases: one refused and one paid, while the second tap of
    // the first round added none.
    EXPECT_THAT(game.market.bought, ElementsAre("survival_1_2", "survival_1_2"));
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
    EXPECT_EQ(Survival().CurrentStep(), 2);
    EXPECT_EQ(Survival().CurrentBoard().index, 0);
}

// While the store covers the game, the game also loses the server's time.
TEST_F(SquidGameTest, PaidReviveCountsIfAStepEndsDuringThePayment) {
    Pass(2 * Length);
    // The package bought here is for step 1, but step 2 begins before the payment is answered. The
    // player then joins the step that is running, not the one he paid for.
    Survival().Revive();
    Pass(Length);
    EXPECT_FALSE(Survival().CanRevive()) << "revive cannot be bought again during its payment";
    // Without the server's time the game falls back on the phone's clock, which is two days ahead.
    // The paid revive has to wait until the server's time is back instead of being lost.
    game.lines->time->MarkTimeNotSyncedWithServer();
    game.services.clock.Pass(std::chrono::days(2));
    game.market.Pay("survival_0_1");
    game.Run(1.1f);
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::OutForGood) << "player is out for good by the phone's clock";
    game.lines->time->RefreshTimeSyncWithServer(game.server.time);
    game.Run(1.1f);
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
    EXPECT_EQ(Survival().CurrentStep(), 2);
}

TEST_F(SquidGameTest, RevivePaidAfterTheLastStepIsReportedForRefund) {
    Pass(3 * Length);
    Survival().Revive();
    // Ends the last step while the payment is open, so there is no step left to return to.
    Pass(Length);
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::OutForGood);
    EXPECT_FALSE(Survival().CanRevive());
    ExpectError("is to be refunded");
    game.market.Pay("survival_0_2");
    game.Run(2.5f);
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::OutForGood);
}

TEST_F(SquidGameTest, PromisesARefundForAnUnusedReviveAfterTheEvent) {
    MemoryStore disk = game.services.store;
    // Puts a paid but unused revive into a copy of the store, as a killed game would have left it.
    disk.SetInt(Survival().Stored().key + "_SquidGame_isRevivePaid", 1);
    // The wait, three steps and a last phase of two lengths add up to six lengths, which is the
    // end of the event.
    Pass(6 * Length);
    ExpectError("is to be refunded");
    game.Restart(disk);
    game.Run(1.1f);
    EXPECT_THAT(game.TakeMessage(), testing::HasSubstr("your money will be returned"));
    game.OpenMainMenu();
    EXPECT_FALSE(game.liveOps->Find<SquidGameEventController>());
    game.Restart(game.services.store);
}

TEST_F(SquidGameTest, EventStaysUntilARunningPaymentHasEnded) {
    Pass(3 * Length);
    Survival().Revive();
    Pass(6 * Length);
    // The event is over by now. Only the unanswered payment holds it, so it leaves at the first
    // menu opened after the answer.
    game.AskForEvents();
    game.OpenMainMenu();
    ASSERT_TRUE(game.liveOps->Find<SquidGameEventController>()) << "event stays while the store has not answered";
    ExpectError("is to be refunded");
    game.market.Pay("survival_0_2");
    game.Run(1.1f);
    game.OpenMainMenu();
    EXPECT_FALSE(game.liveOps->Find<SquidGameEventController>());
}

TEST_F(SquidGameTest, PaidReviveIsKeptWhenTheGameIsKilled) {
    Pass(2 * Length);
    const MemoryStore owned = game.services.store;
    int paid = 0;
    for (int writes = 0; writes < 6; ++writes) {
        DyingStore dying(owned, writes);
        game.Restart(dying);
        Survival().Revive();
        game.market.Pay("survival_0_1");
        MemoryStore disk = dying.disk;
        game.Restart(disk);
        // The purchase count and the revive must be saved together. If the count reached the disk,
        // the restarted game has the player back in the step; if not, he is still out.
        const bool isPaid = game.player->profiler.PurchaseCount() == 1;
        EXPECT_EQ(Survival().GetPlayerStatus(), isPaid ? PlayerStatus::Playing : PlayerStatus::Out) << writes;
        paid += isPaid;
        game.Restart(game.services.store);
    }
    EXPECT_GT(paid, 0);
    EXPECT_LT(paid, 6);
}

TEST_F(SquidGameTest, ReviveCountsForTheGameRestoredDuringThePayment) {
    Pass(2 * Length);
    Survival().Revive();
    // The user changes while the payment is open. The revive must count in the game that is loaded
    // after the restart.
    game.lines->userProfile->SetGlobalUserID("ben");
    game.market.Pay("survival_0_1");
    game.Restart(game.services.store);
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
}

// The store's own screen may stay open after the game has ended. A player who has paid there asks for his way back once
// more, but does not pay again.
TEST_F(SquidGameTest, InterruptedRevivePaymentCanBeResumedAfterARestart) {
    Pass(2 * Length);
    // This run gets its own shop, so that resetting it later ends the shop's part of the payment
    // while the market keeps the open request.
    std::optional<BrisquelShopCenter> shopOfThatRun(std::in_place, game.market);
    ServiceLocator::Replace<BrisquelShopCenter>(*shopOfThatRun);
    game.market.answersPrices = TestMarket::AnswersPrices::WithFailure;
    game.Restart(game.services.store);
    EXPECT_FALSE(Survival().CanRevive()) << "revive without a known price cannot be bought";
    game.market.answersPrices = TestMarket::AnswersPrices::AtOnce;
    Survival().Open();
    Survival().Stored().reviveInPayment.Set("no longer sold");
    EXPECT_FALSE(Survival().WasPaymentInterrupted())
        << "payment for a package that is no longer sold cannot be resumed";
    Survival().Stored().reviveInPayment.Set("");
    Survival().Revive();
    // The payment is still running in this very game, so it is not interrupted. It counts as
    // interrupted only after the restart below.
    EXPECT_FALSE(Survival().WasPaymentInterrupted());
    shopOfThatRun.reset();
    ServiceLocator::Register(game.shop);
    game.Restart(game.services.store);

    EXPECT_TRUE(Survival().WasPaymentInterrupted());
    // Step 2 begins here, which would normally turn the offer into `survival_0_2`. Keeping
    // `survival_0_1` lets the player finish the payment he began.
    Pass(Length);
    EXPECT_EQ(Survival().RevivePackage()->sku, "survival_0_1")
        << "package in payment stays on offer when the next step begins";
    Survival().Revive();
    game.market.Pay("survival_0_1");
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
    EXPECT_EQ(Survival().CurrentStep(), 2);
    EXPECT_EQ(Survival().Stored().reviveInPayment.Get(), "");
}

// --- The pot

TEST_F(SquidGameTest, SurvivorsOfTheLastStepShareTheGrandPrize) {
    Survive(3);
    EXPECT_EQ(Survival().GetGrandPrize(), 6000);
    EXPECT_FALSE(Survival().CanClaimGrandPrize()) << "grand prize cannot be claimed before the last step has ended";
    // Three rivals hold a ticket for the last step and three only one for the step before. With
    // the player that makes four survivors, and 6000 / 4 = 1500 coins.
    for (int others = 0; others < 6; ++others)
        event.participants[&game.server.Player(fmt::format("Rival {}", others))].tickets = {
            {1, others < 3 ? 3 : 2, "x"}};
    Pass(Length);
    game.RunUntil([this] { return Survival().CanClaimGrandPrize(); });
    EXPECT_EQ(Survival().Participants(), 4);
    const int coins = Coins();
    for (int taps = 0; taps < 2; ++taps) Survival().ClaimGrandPrize();
    EXPECT_EQ(Coins(), coins + 1500);
}

TEST_F(SquidGameTest, PlayerWhoMissedStepsGetsNoGrandPrize) {
    Survive(1);
    Pass(3 * Length);
    Visit();
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::OutForGood);
    EXPECT_FALSE(Survival().CanClaimGrandPrize());
}

TEST_F(SquidGameTest, GrandPrizeIsSharedInWholeCoins) {
    Survive(3);
    Pass(Length);
    // Without his tickets the player does not count on the server, so the rivals alone set the
    // number of survivors.
    Part().tickets.clear();
    // No survivors leave the pot undivided. Halves are rounded to the even coin: 6000 / 32 = 187.5
    // becomes 188, while 6000 / 96 = 62.5 becomes 62.
    for (const auto& [survivors, share] : {std::pair(0, 6000), {7, 857}, {32, 188}, {96, 62}}) {
        for (int others = 0; others < survivors; ++others)
            event.participants[&game.server.Player(fmt::format("Rival {}", others))].tickets = {{1, 3, "x"}};
        Visit();
        EXPECT_EQ(Survival().GetGrandPrize(), share) << survivors;
    }
}

// The game may be killed at any write. A prize is given and marked as given, or neither.
TEST_F(SquidGameTest, PrizesArePaidOnceWhenTheGameIsKilled) {
    // Repeats `act` under growing write limits. `mark` is the stored field that records the prize
    // and `before` its value while the prize is not yet given. If the mark changed on disk,
    // exactly `coins` must have been added there, even after two taps; otherwise none.
    const auto test = [this](const std::function<void()>& act, std::string_view mark, int before, int coins) {
        const std::string key = Survival().Stored().key + "_SquidGame_" + std::string(mark);
        const MemoryStore owned = game.services.store;
        int given = 0;
        for (int writes = 0; writes < 6; ++writes) {
            DyingStore dying(owned, writes);
            game.Restart(dying);
            Survival().Open();
            game.RunUntil([this] { return !Survival().IsLoadingParticipants(); });
            for (int taps = 0; taps < 2; ++taps) act();
            const bool isGiven = dying.disk.GetInt(key) != before;
            EXPECT_EQ(dying.disk.GetInt("CoinCount") - owned.GetInt("CoinCount"), isGiven ? coins : 0) << mark;
            given += isGiven;
            game.Restart(game.services.store);
        }
        EXPECT_GT(given, 0) << mark;
        EXPECT_LT(given, 6) << mark;
    };
    Survive(2);
    Pass(Length);
    Survival().FinishStep();
    // The third step is won without a visit, so its reward is still due when the next line tests
    // it. The rounds work on copies, which leaves that state in the game's own store.
    Win(3);
    test([this] { Survival().OnLobbySeen(); }, "rewardAvailable", 1, 150);
    AwaitTickets(3);
    Pass(Length);
    test([this] { Survival().ClaimGrandPrize(); }, "grandPrizeClaimed", 0, 6000);
}

TEST_F(SquidGameTest, ContinuingPaysTheRewardThatIsStillDue) {
    Pass(Length);
    Win(3);
    Pass(Length);
    const int coins = Coins();
    // The first tap pays the 50 coins and moves on to step 1; the second must do neither again.
    for (int taps = 0; taps < 2; ++taps) Survival().FinishStep();
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
    EXPECT_EQ(Survival().CurrentStep(), 1);
}

TEST_F(SquidGameTest, UnclaimedStepRewardIsPaidAfterTheEvent) {
    Pass(Length);
    Win(3);
    const int coins = Coins();
    Pass(6 * Length);
    // In the first round the unpaid reward keeps the ended event alive, and Visit collects it. In
    // the second round nothing is due any more and the event is gone.
    for (const bool isHandedOver : {false, true}) {
        game.AskForEvents();
        game.OpenMainMenu();
        ASSERT_EQ(bool(game.liveOps->Find<SquidGameEventController>()), !isHandedOver);
        if (!isHandedOver) Visit();
    }
    EXPECT_EQ(Coins(), coins + 50);
}

TEST_F(SquidGameTest, GrandPrizeCanBeClaimedAfterTheEvent) {
    Survive(3);
    const int coins = Coins();
    // Survive(3) ends three lengths after the start, so this goes one length past the end of the
    // event. The unclaimed prize keeps it available until the claim below.
    Pass(4 * Length);
    for (const bool isHandedOver : {false, true}) {
        game.AskForEvents();
        game.OpenMainMenu();
        ASSERT_EQ(bool(game.liveOps->Find<SquidGameEventController>()), !isHandedOver);
        if (isHandedOver) break;
        Visit();
        Survival().ClaimGrandPrize();
        game.manager->ClosePopup(true);
    }
    EXPECT_EQ(Coins(), coins + 6000);
}

// --- What the player sees

struct SquidGameLobbyTest : SquidGameTest {
    SquidGameLobbyTest() : SquidGameTest(Stage::Show::Pictures) {}

    void Tap(std::string_view button) {
        game.stage.Tap(button);
        game.Run(0.6f);
    }
    // A failed ASSERT leaves just this helper, not the calling test, which goes on with its next
    // line.
    void EnterLobby() {
        Tap("squidGameButton");
        game.Run(1);
        ASSERT_TRUE(As<State_SquidGameLobby>(game.manager->CurrentState()));
    }
    static bool CanBeSeen(std::string_view node) { return Scenes::FindNode(node)->IsActiveInTree(); }
};

struct SquidGamePictures : SquidGameLobbyTest, testing::WithParamInterface<std::string> {
    SquidGamePictures() {
        // The language is set before the menu opens, so that the screens are built in it.
        game.localization.SetCurrentLanguageCode(GetParam());
        game.OpenMainMenu();
    }
    void Save(const std::string& name) {
        game.Run(1.1f);
        game.stage.SavePicture("survival-" + name + "-" + GetParam());
    }
    // Wording is compared in English only. The other language still goes through the same taps and
    // saves its pictures.
    void ExpectInEnglish(std::string_view node, const std::string& words) {
        if (GetParam() == "en") EXPECT_EQ(game.Says(node), words);
    }
};
INSTANTIATE_TEST_SUITE_P(Languages, SquidGamePictures, testing::Values("en", "fa"));

// Leagues, for example, show there what they have counted in the level.
TEST_F(SquidGameLobbyTest, WordsOfAWinLeaveRoomForWhatOtherEventsAdd) {
    Node& popup = *Template::Find("liveops/squidgame/Popup_SquidGameGameWin")->Place(game.stage.Root());
    const Node& added = popup.FindNode("bottomRewardLayoutController")->Find<ScalableGridLayout>()->GetNewCell();
    const Node& words = *popup.FindNode("wonText");
    // Positions are centres and y grows upwards: the lower edge of the words must not lie below
    // the upper edge of the added cell.
    EXPECT_GE(words.WorldPosition().y - words.Size().y / 2, added.WorldPosition().y + added.Size().y / 2);
}

TEST_P(SquidGamePictures, PopupReplacesTheLobbyUntilTheFirstStep) {
    Tap("squidGameButton");
    ExpectInEnglish("text", "The pond opens soon. Come back in time!");
    Save("wait");
    Tap("openButton");
    EXPECT_THAT(game.device.openedLinks, ElementsAre("https://example.org/survival"));
    EXPECT_FALSE(game.IsOpen<Popup_SquidGamePreStep>());
    EXPECT_FALSE(game.manager->CurrentState());
    Tap("squidGameButton");
    // The popup is still open when the wait ends, and it has to close by itself.
    Pass(Length + 1);
    game.Run(0.5f);
    EXPECT_FALSE(game.IsOpen<Popup_SquidGamePreStep>()) << "waiting popup closes when the first step begins";

    for (const char* link : {"", "file:///etc/passwd"}) {
        game.manager->OpenPopupByPath<Popup_SquidGameInfo>("../../liveops/squidgame/Popup_SquidGameInfo")->Setup(link);
        EXPECT_FALSE(CanBeSeen("openButton")) << link;
        game.manager->ClosePopup(true);
        game.Step();
    }
}

TEST_F(SquidGameLobbyTest, ShowsAMessageAboutAnInterruptedPayment) {
    Pass(2 * Length);
    // Leaves the mark of a payment that an earlier run of the game never finished. The lobby must
    // explain it and still offer the button to resume.
    Survival().Stored().reviveInPayment.Set("survival_0_1");
    game.localization.SetCurrentLanguageCode("fa");
    game.OpenMainMenu();
    EnterLobby();
    game.stage.SavePicture("survival-interrupted-fa");
    EXPECT_EQ(game.TakeMessage(), Localized("SquidGame/PaymentInterrupted"));
    EXPECT_TRUE(CanBeSeen("reviveButton"));
}

TEST_F(SquidGameLobbyTest, RevivedPlayerContinuesAfterTheServerTimeWasLost) {
    Pass(2 * Length);
    EnterLobby();
    Survival().Revive();
    game.lines->time->MarkTimeNotSyncedWithServer();  // happens when he comes back from the store
    game.market.Pay("survival_0_1");
    // Nothing restores the server's time by hand here; the game has to fetch it again by itself
    // before the revive can count.
    game.RunUntil([this] { return Survival().GetPlayerStatus() == PlayerStatus::Playing; });
}

TEST_P(SquidGamePictures, ShowsThePlayersProgressAndHisOptions) {
    // A fixed number makes the text predictable: 7 is shown with three digits.
    Survival().Stored().playerNumber.Set(7);
    Pass(Length + 1);
    EnterLobby();
    ExpectInEnglish("playerNumberText", "007");
    ExpectInEnglish("textCurrentBoard", "0/3");
    EXPECT_TRUE(CanBeSeen("playButton"));
    Tap("rewardButton");
    EXPECT_TRUE(game.IsOpen<Popup_RewardBubble>());
    Save("reward");
    game.manager->ClosePopup(true);
    Win(2);
    game.Run(5);
    ExpectInEnglish("textCurrentBoard", "2/3");
    Save("step");
    for (const std::string popup : {"info", "grandPrize", "participants"}) {
        Tap(popup + "Button");
        Save(popup);
        Tap("closeButton");
    }

    Win();
    AwaitTickets(1);
    // Leaving and entering the lobby again makes it hand over the reward, so the coins are read
    // before the second entry.
    Tap("closeButton");
    game.OpenMainMenu();
    const int coinsBefore = Coins();
    EnterLobby();
    EXPECT_TRUE(game.IsOpen<Popup_ClaimReward>()) << "reward of the step is handed over in the lobby";
    EXPECT_EQ(Coins(), coinsBefore + 50);
    game.RunUntil([this] { return !game.IsOpen<Popup_ClaimReward>(); });
    game.Run(3);
    EXPECT_FALSE(CanBeSeen("playButton"));
    Save("vote");
    Tap("voteButton1");
    EXPECT_TRUE(CanBeSeen("vote1"));
    Save("voted");
    Pass(Length);
    ExpectInEnglish("textVotes0", "120");
    Save("finish");
    Tap("finishButton");
    // One win is not enough for step 1, so the player is out when that step ends and the revive
    // for step 2 is offered.
    Win(1);

    Pass(Length);
    game.Run(5);
    EXPECT_NE(game.Says("textPrice"), "");
    Save("out");
    Tap("reviveButton");
    EXPECT_FALSE(Scenes::FindNode("reviveButton")->Get<Button>()->IsInteractable());
    game.market.Pay("survival_1_2");
    game.Run(1);
    ExpectInEnglish("textCurrentBoard", "0/3");
    Win(3);
    // Step 1 was missed, so finishing step 2 makes this the second ticket, not the third. The
    // revived player still gets the whole pot below.
    AwaitTickets(2);
    Visit();
    game.Run(7);
    ExpectInEnglish("choice1", "Keep");
    Save("last-vote");
    Tap("voteButton0");

    // The last step ends while the device is offline. The prize can be claimed only after the
    // connection is back and the game has asked the server again.
    game.device.isOnline = false;
    Pass(Length);
    game.Run(17);  // until the game has stopped asking the server
    game.device.isOnline = true;
    game.RunUntil([this] { return Survival().CanClaimGrandPrize(); });
    Save("survivor");
    const int coins = Coins();
    Tap("claimGrandPrizeButton");
    EXPECT_EQ(Coins(), coins + 6000);
    game.manager->ClosePopup(true);
    game.Run(1.1f);
    Save("claimed");
    EXPECT_FALSE(Scenes::FindNode("claimGrandPrizeButton")->Get<Button>()->IsInteractable());
    // Turns the survivor into a player who has not finished the last step, so that this view can
    // be pictured without playing another event.
    Survival().Stored().stepCompleted.Set(false);
    game.Run(4);
    Save("over");
}

// --- Developers and analytics

TEST_F(SquidGameTest, SendsAnalyticsEvents) {
    std::vector<std::string> heard;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardReports>(heard));
    AnalyticsManager::SetInitialized({game.port, [] { return true; }});
    Pass(2 * Length);
    for (int visits = 0; visits < 2; ++visits) Visit();
    Survival().Revive();
    game.market.Pay("survival_0_1");
    Survival().SendAnalytics(Survival().CurrentBoard(), "Load");
    Win(3);
    Survival().Vote(1);
    // The list is exact: two visits give one "Open" and one "Failed", and the three wins report
    // nothing. The numbers in "Step_0_1" match the package `survival_0_1`.
    EXPECT_THAT(heard, ElementsAre("Activate", "Open", "Failed:Step_0_1", "Revive:Step_0_1", "Step_1:Load:Board_0",
                                   "Step_1:Vote:Vote_1"));
}

TEST_F(SquidGameTest, DevOptionsChangeTimeAndProgress) {
    const auto run = [](std::string_view name) { DevOptions::Run("Squid Game", name); };
    const int number = Survival().Stored().playerNumber.Get();
    EXPECT_GT(number, 0);
    run("Fast Forward");
    EXPECT_EQ(Survival().State().left, 10);
    // Ten seconds were left after the first call; the second one carries the player into the first
    // step.
    run("Fast Forward");
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Playing);
    run("Win");
    run("Lose");
    EXPECT_EQ(Survival().CurrentBoard().index, 0);
    run("Enable Mock Server");
    run("Win 10x");
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::RewardDue);
    game.Run(3);
    // With the mock server on, the finished step must not send a report to the test's server.
    EXPECT_THAT(game.server.Asked(Report), IsEmpty());
    run("Fast Forward");
    run("Extend Time");
    EXPECT_EQ(Survival().State().passed, 8);
    run("Reset");
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Waiting);
    EXPECT_EQ(Survival().State().passed, 0);
    // Reset starts the event over but lets the player keep his number.
    EXPECT_EQ(Survival().Stored().playerNumber.Get(), number);
}

}  // namespace
