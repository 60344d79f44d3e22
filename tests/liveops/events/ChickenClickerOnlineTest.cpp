/*
 * Plays the farm event against a scripted test server and checks that the server's records and the
 * eggs stored on the phone still agree after lost answers, failed requests, restarts and a change
 * of player. The fixture builds the game, adds the event to its server and restarts the game once
 * everything is registered. Tests then act through the panel handlers or by tapping nodes, and run
 * the game until a condition holds, because answers come later than requests. An answer has to be
 * scripted before the action that sends its request.
 */
#include <gmock/gmock.h>
#include <list>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerFinish.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerPrize.h"
#include "liveops/events/chickenclicker/lobby/State_ChickenClickerLobby.h"
#include "server/client/URLRepositoryService.h"
#include "social/client/ReferralCenterServerController.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/Contests.h"
#include "tests/support/server/LocalEvents.h"

namespace {

using namespace ChickenClicker;
using namespace std::chrono_literals;
using testing::IsEmpty;
using testing::SizeIs;

// Method and path together are the key under which the test server takes scripted answers, through
// Next, and lists the requests it has received, through Asked.
const std::string BuyTicket = "POST /token/player_event/ticket/purchase/";

// A farm with prizes, a leaderboard and friends on the test server.
struct FarmOnlineTest : testing::Test {
    // The event is a reference to an object inside game.server, so game has to stay declared
    // before it.
    explicit FarmOnlineTest(Stage::Show show = Stage::Show::Nothing)
        : game(show), event(gameserver::AddFarm(game.server)) {
        event.api = gameserver::Event::Api::Newer;
        for (const char* name : {"ChickenClicker", "DarkInTransitionEffect"})
            game.Configure(std::string("configurations/") + name);
        for (Service* service : std::initializer_list<Service*>{&place, &shops, &referrals, &referralServer})
            ServiceLocator::Register(*service);
        place.onMainMenu = {*game.manager, [this] { game.OpenMainMenu(); }};
        // Comes last, because the restarted game should find the configurations and services set
        // up above.
        Restart(game.services.store);
    }
    // The body of a destructor runs before the members are destroyed, so popups and states close
    // while the services declared below still exist.
    ~FarmOnlineTest() override { LeaveLobby(); }
    // Closes the popup before the state beneath it, then makes one step so that the closing takes
    // effect before a restart or the end of the test.
    void LeaveLobby() {
        game.manager->ClosePopup(true);
        game.manager->CloseCurrentState();
        game.Step();
    }
    // The intro is marked as seen after the game has restarted, since the mark goes through the
    // new controller, but before the main menu opens.
    void Restart(KeyValueStore& owned) {
        LeaveLobby();
        game.Restart(owned);
        SkipIntro();
        game.OpenMainMenu();
    }
    // Looks the controller up on each call instead of keeping a reference, because a restart or a
    // restored player may put another one in its place.
    ChickenClickerEventController& Farm() { return game.Find<ChickenClickerEventController>(); }
    const ChickenClickerPrize& Prize(int index = 0) { return Farm().Data().prizes.at(index); }
    // Keeps the intro and the daily gifts from opening above the lobby and catching the taps of a
    // test.
    void SkipIntro() {
        PersistentBool(KeyOf(Farm().Data(), "intro") + "_isShowed").Set(true);
        Farm().EarnPanel().SetDailyRewardsOpened();
    }
    void Own(double eggs) { Farm().Main().Stored().eggs.Set(eggs); }

    ChickenClickerPrizesPanelHandler& Prizes() { return Farm().PrizesPanel(); }
    // Returns when loading is over, which includes a failed request. Whether tickets can be sold
    // afterwards has to be asked with CanPurchase.
    void LoadTickets() {
        Prizes().LoadPrizes();
        game.RunUntil([this] { return !Prizes().IsLoading(); });
    }
    // Only starts the purchase of the first prize; the caller has to run the game until the answer
    // is there.
    void Buy() { Prizes().Purchase(Prize(), {}); }
    // Counts what the server has on record, not what the game believes, and throws if the player
    // takes no part in the event.
    int Tickets() { return static_cast<int>(event.participants.at(&game.Me()).tickets.size()); }
    // Adds up the price of each ticket in the order of buying, as the price depends on how many
    // were bought before. One ticket costs At(0), which is 2000 here, and no tickets cost 0.
    std::int64_t SpentFor(int tickets) {
        std::int64_t eggs = 0;
        for (int ticket = 0; ticket < tickets; ++ticket) eggs += Prize().priceOverCount.At(ticket);
        return eggs;
    }

    // A popup left open is closed first. The extra 0.6 s after the lobby appears let its opening
    // settle before a test taps something.
    void OpenLobby() {
        game.manager->ClosePopup(true);
        Farm().Lobby().OpenLobby();
        game.RunUntil([this] { return bool(Farm().Lobby().Shown()); });
        game.Run(0.6f);
    }
    // Taps the first node of this name in a visible list.
    void TapInList(std::string_view name) {
        for (const Ref<State_ChickenClickerLobby>& lobby : Scenes::Current().FindAll<State_ChickenClickerLobby>())
            for (const Ref<RowList>& list : lobby->GetNode().FindAll<RowList>())
                if (const Ptr<Node> node = list->GetNode().FindNode(name)) {
                    // The stage taps by name, and other nodes may share this one. A unique name
                    // for the moment of the tap makes sure that this very node is hit.
                    node->SetName("touched");
                    game.stage.Tap("touched");
                    // The node is searched again because the tap may have removed it. If it is
                    // still there, it gets its name back, so that a second call finds it.
                    if (const Ptr<Node> left = Scenes::FindNode("touched")) left->SetName(name);
                    return;
                }
        FAIL() << "visible lists have no node " << name;
    }

    OnlineEvents game;
    gameserver::Event& event;
    PlayersPlace place;
    ShopPopupCreator shops;
    ReferralCenter referrals;
    ReferralCenterServerController referralServer{referrals};
};

// Whatever happens to a request, the player pays eggs only for the tickets that he gets.
TEST_F(FarmOnlineTest, TicketIsPaidOnceIfAnAnswerIsLost) {
    // The four outcomes of a purchase: not reached, sold with an unusable answer, refused, and
    // sold normally. Only the second and the last leave a ticket on the server.
    const GameServer::Script offline{.status = 503}, answerIsLost{.body = "null"}, refused{.status = 403}, sound;
    const std::string list = "GET /token/player_event/" + event.repetition + "/ticket/list/";
    Own(50000);
    EXPECT_FALSE(Prizes().CanPurchase(Prize())) << "ticket is not sold before the list of tickets is loaded";
    LoadTickets();
    int sold = 0;
    for (const auto& [script, isSold] :
         {std::pair(sound, true), {offline, false}, {answerIsLost, true}, {refused, false}, {sound, true}}) {
        game.server.Next(BuyTicket, script);
        // Whichever request for the list comes next fails too, so an uncertain purchase cannot be
        // settled by a first look at the list.
        game.server.Next(list, offline);
        Buy();
        game.RunUntil([this] { return !game.IsOpen<Popup_WaitBox>(); });
        // Messages about failed purchases are taken until none is left, so that the next pass
        // starts without a popup in the way.
        game.Run(0.2f);
        while (game.TakeMessage() != "") continue;
        LoadTickets();
        // The sum grows inside the check, which evaluates it once, and the lines below use the new
        // value. Over the five passes it is 1, 1, 2, 2 and 3.
        EXPECT_EQ(Tickets(), sold += isSold);
        EXPECT_EQ(Prizes().CountOf(Prize()), sold);
        // Holds for sold and unsold tickets alike: after the first pass 48000 eggs are left and
        // 2000 are spent.
        EXPECT_EQ(Farm().Main().Eggs() + SpentFor(sold), 50000) << "eggs left and spent after tickets sold: " << sold;
    }
    EXPECT_THAT(Prizes().TicketsOf(Prize()), SizeIs(3));
}

TEST_F(FarmOnlineTest, NextTicketIsNotSoldWhileTheLastPurchaseIsUncertain) {
    Own(50000);
    LoadTickets();
    // The server sells the ticket, but the game cannot read the answer. As the list fails as well,
    // the game does not know whether it owns the ticket.
    game.server.Next(BuyTicket, {.body = "null"});
    game.server.Next("GET /token/player_event/" + event.repetition + "/ticket/list/", {.status = 503});
    Buy();
    game.RunUntil([this] { return !game.IsOpen<Popup_WaitBox>(); });
    game.Run(0.2f);
    // Must not send a request: the eggs for the uncertain ticket are already taken, and a second
    // purchase would cost more.
    Buy();
    EXPECT_EQ(Tickets(), 1);
    EXPECT_EQ(Farm().Main().Eggs(), 48000);
    Restart(game.services.store);
    Buy();
    EXPECT_THAT(game.server.Asked(BuyTicket), SizeIs(1)) << "next ticket is not sold after a restart, either";
    // Anna's tickets for the same prize must not pass for the confirmation of the other player's
    // purchase.
    event.participants[&game.server.Player("anna")].tickets = {{1, 1, "1"}, {2, 1, "2"}, {3, 1, "3"}};
    // Anna restores her game on this phone, and then the player who has bought the ticket.
    for (const auto& [player, eggs] : {std::pair("anna", 0), {"advertising", 48000}}) {
        LeaveLobby();
        game.RestoreGameOf(player);
        LoadTickets();
        EXPECT_EQ(Farm().Main().Eggs(), eggs) << player;
    }
    // The list has been loaded for the buyer by now, so his first purchase is certain and the next
    // one may go out.
    Buy();
    game.RunUntil([this] { return Tickets() == 2; });
}

TEST_F(FarmOnlineTest, PrizePopupLoadsTicketsWhenConnectionReturns) {
    Own(50000);
    // LoadTickets is not called in this test, so after the two failures the list can only come
    // from requests that the lobby and the popup make themselves.
    game.server.Next("GET /token/player_event/" + event.repetition + "/ticket/list/", {.status = 503, .times = 2});
    OpenLobby();
    game.stage.Tap("prizes");
    game.RunUntil([this] { return !Prizes().IsLoading(); });
    EXPECT_FALSE(Prizes().CanPurchase(Prize()));
    TapInList("openButton");
    game.RunUntil([this] { return Prizes().CanPurchase(Prize()); });  // the network comes back while the popup is open
    game.Run(0.5f);
    game.stage.Tap("purchaseButton");
    game.RunUntil([this] { return Tickets() == 1; });
}

TEST_F(FarmOnlineTest, TicketIsPaidForIfTheGameIsKilled) {
    Own(50000);
    // A list keeps its elements in place when it grows. The service locator holds on to the
    // current store, so the stores must not move as they would in a vector.
    std::list<DyingStore> stores;
    for (int writes = 1; writes < 4; ++writes) {
        LoadTickets();
        const int before = Tickets();
        // The first round starts from the game's own store and each later one from the disk that
        // the killed game left behind. Only the given number of writes reaches the new disk: one
        // in the first round, three in the last.
        DyingStore& dying = stores.emplace_back(stores.empty() ? game.services.store : stores.back().disk, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        Buy();
        // The server sells the ticket even though the phone may have stopped storing anything by
        // then.
        game.RunUntil([this, before] { return Tickets() > before; });
        game.Run(0.2f);
        // Starts from what reached the disk, so whatever the killed game knew beyond that is lost.
        Restart(dying.disk);
        LoadTickets();
        EXPECT_EQ(Farm().Main().Eggs() + SpentFor(Tickets()), 50000) << writes;
    }
}

TEST_F(FarmOnlineTest, FriendsBringEggsAndOpenFarms) {
    game.server.AddTeam("Rose Garden", {"Anna", "Ben"});
    // The server lists a player as a friend by this pointer; clearing it below takes Anna off the
    // list.
    for (const char* name : {"Anna", "Ben"}) game.server.Player(name).invitedBy = &game.Me();
    gameserver::Player& ben = game.server.Player("Ben");
    const int anna = game.server.Player("Anna").id;
    ChickenClickerFriendsPanelHandler& friends = Farm().FriendsPanel();
    EXPECT_FALSE(friends.ClaimJoin(anna)) << "reward for a friend is refused before friends are loaded";
    OpenLobby();
    game.RunUntil([&friends] { return friends.Friends().size() == 2; });
    game.stage.Tap("friends");
    game.Run(0.1f);
    // The first tap claims the reward for Anna, who is first in the list, and the second must
    // leave the eggs at 5000.
    for (int taps = 0; taps < 2; ++taps) TapInList("joinButton");
    EXPECT_EQ(Farm().Main().Eggs(), 5000) << "second tap does not give a friend's reward again";
    EXPECT_FALSE(friends.ClaimJoin(anna));
    // Ben has joined but not paid yet, so the reward for a paying friend is refused until hasPaid
    // is set.
    EXPECT_FALSE(friends.ClaimConverted(ben.id));
    ben.hasPaid = true;
    game.server.Player("Anna").invitedBy = nullptr;
    game.stage.Tap("reloadButton");
    game.RunUntil([&friends] { return friends.Friends().size() == 1; });
    EXPECT_TRUE(friends.ClaimConverted(ben.id));
    EXPECT_FALSE(friends.ClaimConverted(ben.id));
    EXPECT_TRUE(friends.ClaimJoin(ben.id));
    // 5000 for Anna's joining, 20000 for Ben's first payment and 5000 for Ben's joining.
    EXPECT_EQ(Farm().Main().Eggs(), 30000);
    EXPECT_EQ(FriendsCount(Farm().Data()).Get(), 2) << "farms that friends have opened stay open";
    // An answer without the expected content, which must be reported as an error and must not
    // replace the friends already loaded.
    game.server.Next("GET /token/player_event/" + event.repetition + "/referrals/", {.body = "{}"});
    ExpectError("Not as expected");
    friends.LoadFriends();
    game.RunUntil([&friends] { return !friends.IsLoading(); });
    EXPECT_THAT(friends.Friends(), SizeIs(1)) << "friends are kept after an invalid answer";
}

TEST_F(FarmOnlineTest, InvitationContainsTheReferralCode) {
    // The first request for the referral code fails, and the invitation must contain the code all
    // the same.
    game.server.Next("GET /token/referral/", {.status = 503});
    OpenLobby();
    game.stage.Tap("friends");
    game.Run(0.1f);
    game.stage.Tap("inviteButton");
    game.RunUntil([this] { return !game.device.shared.empty(); });
    EXPECT_THAT(game.device.shared.front().text, testing::HasSubstr(game.Me().ReferralCode()));
    game.Run(0.1f);
    EXPECT_TRUE(Scenes::FindNode("enterCodeButton")->IsActive());
    referrals.SetReferralCodeUsed();
    // Raised by hand so that the open panel looks at the referral state again.
    Farm().Main().OnDataChanged.Raise();
    game.Run(0.1f);
    EXPECT_FALSE(Scenes::FindNode("enterCodeButton")->IsActive());
    game.stage.Tap("copyButton");
    EXPECT_THAT(game.device.Clipboard(), testing::HasSubstr(game.Me().ReferralCode()));
}

TEST_F(FarmOnlineTest, LeaderboardRanksHourlyProfitOfFarms) {
    const std::string addScore = "POST /token/player_event/leaderboard/update_score/";
    const auto score = [this] { return event.participants.at(&game.Me()).score; };
    const auto buy = [this](std::size_t farm) { Farm().MinePanel().PurchaseFarm(Farm().Data().farms.at(farm)); };
    gameserver::AddRivals(game.server, event, 3, 900);
    OpenLobby();
    game.Run(1.5f);
    EXPECT_THAT(game.server.Asked(addScore), IsEmpty()) << "score of 0 is not sent, as it would give a place";
    EXPECT_TRUE(Farm().LeaderboardPanel().Places().mine) << "player without a score sees himself on the board";
    Own(100000);
    buy(0);
    game.RunUntil([&score] { return score() == 15; });
    for (int levels = 0; levels < 2; ++levels) buy(0);
    // One level of the first farm gives a score of 15, and two more raise it by 50.
    game.RunUntil([&score] { return score() == 65; });

    // Takes away the game's memory of the profit it has already sent, while the server still has
    // the score of 65. Sent again in full, it would make 130.
    for (const char* key : {"_currentSyncedProfit", "_currentSyncedProfit_Total"})
        ServiceLocator::Find<KeyValueStore>().DeleteKey(KeyOf(Farm().Data(), "leaderboard") + key);
    Restart(game.services.store);
    OpenLobby();
    game.Run(0.5f);
    EXPECT_EQ(score(), 65) << "profit that the server knows is not added again";
    // The new farm adds 35 to the 65 that the server already has.
    buy(2);
    game.RunUntil([&score] { return score() == 100; });
    LeaveLobby();
    buy(2);
    Restart(game.services.store);  // without opening the lobby
    game.RunUntil([&score] { return score() > 100; });
}

TEST_F(FarmOnlineTest, FailedScoreUpdateIsRepeatedAfterLeavingTheLobby) {
    const std::string addScore = "POST /token/player_event/leaderboard/update_score/";
    OpenLobby();
    game.Run(1);
    game.server.Next(addScore, {.status = 503});
    Own(100000);
    Farm().MinePanel().PurchaseFarm(Farm().Data().farms.front());
    // Waits for the request only. Its answer is the scripted failure, so the score has not changed
    // yet.
    game.RunUntil([&] { return !game.server.Asked(addScore).empty(); });
    game.Run(0.5f);
    LeaveLobby();
    // The second try, made from the main menu, fails too. After that the test neither buys nor
    // opens the lobby, so the game has to repeat the update by itself.
    game.server.Next(addScore, {.status = 503});
    game.OpenMainMenu();
    game.Run(0.5f);
    game.lines->time->MarkTimeNotSyncedWithServer();  // the phone wakes up
    game.RunUntil([this] { return event.participants.at(&game.Me()).score == 15; });
}

TEST_F(FarmOnlineTest, ButtonOpensTheFinalBoardAfterPlayHasEnded) {
    const std::string tickets = "GET /token/player_event/" + event.repetition + "/ticket/list/";
    // Moves to one hour before the end of the event, when play is already over but the event still
    // exists.
    game.Pass(std::chrono::seconds(event.end - game.server.time) - 1h);
    EXPECT_LE(Farm().Main().GetDisplayRemainedTime(), 1h) << "remaining time goes by the server's clock";
    game.server.Next("GET /token/player_event/" + event.repetition + "/leaderboard/", {.status = 503});
    game.stage.Tap("chickenClickerButton");
    game.RunUntil([this] { return game.IsOpen<Popup_ConfirmBox>(); });
    // The board is loaded before the tickets, so a failed board must not have led to a request for
    // tickets yet.
    EXPECT_THAT(game.server.Asked(tickets), IsEmpty());
    EXPECT_EQ(game.TakeMessage(), "You are not connected to the internet.") << "player is told that he is offline";
    // Opens once the message is taken and the board has been asked for again; the tickets are then
    // loaded a single time.
    game.RunUntil([this] { return game.IsOpen<Popup_ChickenClickerFinish>(); });
    EXPECT_THAT(game.server.Asked(tickets), SizeIs(1));
    EXPECT_FALSE(Farm().Lobby().Shown());
}

TEST_F(FarmOnlineTest, MockServerProvidesFriendsAndLeaderboard) {
    const auto hasFriends = [] { return Scenes::FindNode("tabs")->FindNode("friends")->IsActive(); };
    // Without server addresses the lobby has no friends to offer, until the mock server is
    // switched on below.
    ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls({});
    OpenLobby();
    EXPECT_FALSE(hasFriends());
    LeaveLobby();
    for (const char* command : {"Enable Mock Server", "Add Friend"}) DevOptions::Run("Chicken Clicker", command);
    OpenLobby();
    ASSERT_TRUE(hasFriends());
    game.stage.Tap("friends");
    game.RunUntil([this] {
        Farm().FriendsPanel().LoadFriends();  // some of the answers are failures on purpose
        return !Farm().FriendsPanel().Friends().empty();
    });
    TapInList("joinButton");
    EXPECT_EQ(Farm().Main().Eggs(), Farm().Data().friends.joinReward);
    bool hasBoard = false;
    // The condition itself sends a new request on each check until one succeeds. The result is
    // combined with |= so that a late failure cannot undo a success.
    game.RunUntil([&] {
        if (!hasBoard)
            Farm().LeaderboardPanel().SyncAndLoad({game.server, [&hasBoard](ServerRequestingResult result) {
                                                       hasBoard |= result == ServerRequestingResult::Success;
                                                   }});
        return hasBoard;
    });
}

// Runs the same fixture with a stage that draws, once for each language.
struct FarmOnlinePictures : FarmOnlineTest, testing::WithParamInterface<std::string> {
    FarmOnlinePictures() : FarmOnlineTest(Stage::Show::Pictures) {}
};
INSTANTIATE_TEST_SUITE_P(Languages, FarmOnlinePictures, testing::Values("en", "fa"));

TEST_P(FarmOnlinePictures, SavesPictures) {
    game.localization.SetCurrentLanguageCode(GetParam());
    game.server.AddTeam("Rose Garden", {"Anna", "Ben", "Clara"});
    for (const char* name : {"Anna", "Ben", "Clara"}) game.server.Player(name).invitedBy = &game.Me();
    game.server.Player("Ben").hasPaid = true;
    // Found without its namespace because its arguments belong to gameserver.
    AddRivals(game.server, event, 12, 90000);
    event.participants.at(&game.Me()).tickets = {{1, 1, "00001201001"}, {2, 1, "00001201002"}, {3, 2, "00001202003"}};
    Own(123456);
    Farm().MinePanel().PurchaseFarm(Farm().Data().farms.at(0));
    OpenLobby();
    // Advances the stage by five steps of 0.1 s before saving, so animations are half a second
    // further. The names look like farm-prizes-fa.
    const auto save = [this](const std::string& name) {
        for (int steps = 0; steps < 5; ++steps) game.stage.GetRuntime().Step(0.1f);
        game.stage.SavePicture("farm-" + name + "-" + GetParam());
    };
    for (const char* tab : {"friends", "prizes", "leaderboard"}) {
        game.stage.Tap(tab);
        save(tab);
    }
    // The loop above ended on the leaderboard, so the prizes have to be opened again.
    game.stage.Tap("prizes");
    TapInList("openButton");
    game.Run(0.5f);
    save("prize");
    game.stage.Tap("purchaseButton");
    game.RunUntil([this] { return game.IsOpen<Popup_ChickenClickerTicketPurchaseSucceed>(); });
    game.Run(0.5f);
    save("ticket");
    game.manager->ClosePopup(true);

    // One hour before the end of the event, opening the lobby leads to the final popup instead.
    game.Pass(std::chrono::seconds(event.end - game.server.time) - 1h);
    game.Run(2);
    Farm().Lobby().OpenLobby();
    game.RunUntil([this] { return game.IsOpen<Popup_ChickenClickerFinish>(); });
    game.Run(0.5f);
    save("finish");
    game.stage.Tap("ticketsTab");
    save("finish-tickets");
}

}  // namespace
