/*
 * Drives the clan pages of the game by tapping named nodes against a scripted server, and checks
 * coins, lives and pages when requests succeed, fail, come late or lose their answer. A test
 * prepares the server, the store or the profile, calls Start and then usually OpenClan, taps, and
 * waits with Comes or Opens. A second Start in the same test stands for closing and reopening the
 * game, so whatever must survive has to come from the store or the server. Answers queued with
 * server.Next and errors announced with ExpectError must be in place before the game runs on to
 * the request concerned.
 */
#include <gmock/gmock.h>

#include "clan/game/ClanAvatarsUtilities.h"
#include "clan/inbox/InboxElements.h"
#include "clan/screens/Popup_AboutTeam.h"
#include "economy/view/Popup_Life.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/InputField.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/shell/PlayedClan.h"

namespace {

using testing::SizeIs;

// Three taps on the same button cover the three outcomes: no name sends no request, a refused name
// leaves all 2500 coins, and success takes 2000 and leaves 500.
TEST_F(ClanTest, CreatingATeamCostsCoinsOnce) {
    Start();
    Profile().SetCoinCount(2500);
    // The tokens run out before the clan opens, so everything below also depends on the game
    // getting past that.
    server.ExpireAccessTokens();
    OpenClan();
    game->Tap("CreateTeamTabButton");
    game->Run(0.5f);
    game->SavePicture("clan-new-team");
    game->Tap("createTeamButton");
    EXPECT_THAT(server.Asked("POST /token/team/"), SizeIs(0)) << "team without a name is not created";
    game->Tap("teamNameInput");
    Input::Type("Owls");
    game->Step();
    // The refusal answers one request only. The next attempt gets the server's normal answer.
    server.Next("POST /token/team/", {.status = 403, .body = R"({"detail": "This name is taken."})"});
    game->Tap("createTeamButton");
    ASSERT_TRUE(Opens("Popup_ConfirmBox"));
    EXPECT_EQ(Profile().CoinCount(), 2500);
    game->Tap("confirmButton");
    game->Run(1);
    // The name is not typed again. The refusal must leave it in the input, or the team would not
    // be called Owls below.
    game->Tap("createTeamButton");
    ASSERT_TRUE(Comes([this] { return Shows("ChatTab"); }));
    EXPECT_EQ(Profile().CoinCount(), 500);
    EXPECT_EQ(Me().team->name, "Owls");

    // After the restart the game meets a team that it has not seen at start before. A joining
    // reward of 500 coins would show here as 1000.
    Start();
    OpenClan();
    EXPECT_TRUE(Shows("ChatTab"));
    EXPECT_EQ(Profile().CoinCount(), 500) << "creating a team brings no joining reward";
}

// The server creates the team but its answer never comes. The price must be taken once both when
// the game finds the team after its own timeout and when it finds it only after a restart.
TEST_F(ClanTest, CreatedTeamIsPaidForAfterLostAnswer) {
    for (const bool isGameClosed : {false, true}) {
        SCOPED_TRACE(isGameClosed);
        Start();
        Profile().SetCoinCount(2500);
        OpenClan();
        game->Tap("CreateTeamTabButton");
        game->Run(0.5f);
        game->Tap("teamNameInput");
        // The trailing blank makes the typed name differ from the one that the server ends up
        // with, so the game cannot rely on the two being equal letter for letter.
        Input::Type(isGameClosed ? "Owls " : "Ducks ");
        game->Step();
        // A half-second timeout makes the silence end soon. This is a reference into the running
        // game's handler, so the usual value is put back while the same game still runs, before
        // any further Start.
        float& timeout = ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().timeout;
        const float usual = std::exchange(timeout, 0.5f);
        // With never set, the server still carries out the request and only the answer is missing.
        server.Next("POST /token/team/", {.never = true});
        game->Tap("createTeamButton");
        // Waiting for the server's state instead of the screen catches the moment when the team
        // exists and the game does not know it yet.
        ASSERT_TRUE(Comes([this] { return bool(Me().team); }));
        Me().team->name.pop_back();  // the server drops the blank
        timeout = usual;
        if (isGameClosed) {
            Start();
            OpenClan();
        }
        ASSERT_TRUE(Comes([this] { return Shows("ChatTab"); }));
        EXPECT_EQ(Profile().CoinCount(), 500);
        // Both sides are reset for the next round: the server forgets the membership, and the
        // store forgets that he has been in a team. Left at 1, the flag would hide a joining
        // reward paid by mistake in the second round.
        server.Leave(Me(), "Leave");
        store.SetInt("Clan_Has_Joined_A_Team_Before", 0);
    }
}

// The game looks for the new team before the server has created it. Meanwhile the player may have chosen another name.
TEST_F(ClanTest, TeamIsPaidForWhenTheServerCreatesItLate) {
    // The second attempt uses either the name of the late team or another one. Both must end in
    // the existing team, paid for once: 2500 - 2000 = 500.
    for (const char* nextName : {"Owls", "Ducks"}) {
        Start();
        Profile().SetCoinCount(2500);
        OpenClan();
        game->Tap("CreateTeamTabButton");
        game->Run(0.5f);
        InputField& name = *Scenes::FindNode("teamNameInput")->Get<InputField>();
        name.SetText("Owls");
        // Unlike a lost answer, this 500 leaves the request undone, so no team exists until the
        // test adds it by hand below.
        server.Next("POST /token/team/", {.status = 500});
        ExpectError("Status: 500");
        game->Tap("createTeamButton");
        ASSERT_TRUE(Opens("Popup_ConfirmBox"));
        // The team appears only after the error box has opened, when the game has already given up
        // on the first attempt.
        Join(server.AddTeam("Owls", {}));
        game->Run(0.5f);
        game->Tap("confirmButton");
        game->Run(0.5f);
        name.SetText(nextName);
        game->Tap("createTeamButton");
        EXPECT_TRUE(Comes([this] { return Shows("ChatTab"); })) << nextName;
        EXPECT_EQ(Profile().CoinCount(), 500) << nextName;
        server.Leave(Me(), "Leave");
    }
}

// The server side changes while the page for a new team is open. The attempt must cost nothing,
// and closing the message must lead into the team that he is in by now, with its reward: 2500 +
// 500 = 3000.
TEST_F(ClanTest, CreatingATeamCostsNothingWhenAlreadyInAnother) {
    Start();
    Profile().SetCoinCount(2500);
    OpenClan();
    game->Tap("CreateTeamTabButton");
    game->Run(0.5f);
    game->Tap("teamNameInput");
    Input::Type("Owls");
    game->Step();
    Join(roses);  // their leader has just accepted him
    game->Tap("createTeamButton");
    ASSERT_TRUE(Opens("Popup_ConfirmBox"));
    EXPECT_EQ(Profile().CoinCount(), 2500);
    game->Run(0.5f);
    game->Tap("confirmButton");
    ASSERT_TRUE(Opens("Popup_ClaimReward")) << "the clan stays on the page for a new team";
    EXPECT_EQ(Profile().CoinCount(), 3000) << "joining the other team brings its reward";
    EXPECT_TRUE(Shows("ChatTab"));
}

// The player could not create a team. Then he joined Roses, and its leader has left it to him.
TEST_F(ClanTest, InheritedTeamCostsNothingAfterFailedCreation) {
    // With the flag at 1, joining Roses brings no reward, so the count of 2500 can change only if
    // the game wrongly charges for a team.
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    for (const int status : {500, 403}) {
        Start();
        Profile().SetCoinCount(2500);
        OpenClan();
        game->Tap("CreateTeamTabButton");
        game->Run(0.5f);
        game->Tap("teamNameInput");
        // After the 403 the typed name is the same as that of the team he later owns, so neither
        // name nor ownership may be taken as proof that he created it. After the 500 the names
        // differ.
        Input::Type(status == 403 ? "Roses" : "Owls");
        game->Step();
        server.Next("POST /token/team/", {.status = status});
        // The first fetch of his team fails as well, so the game cannot learn from it whether the
        // creation went through.
        server.Next("GET /token/team/info/", {.status = 500});
        // A 500 on creation is logged in addition to the failed fetch, which makes two errors. A
        // 403 is an ordinary refusal and is not logged, which leaves one.
        for (int errors = status == 500 ? 2 : 1; errors > 0; --errors) ExpectError("Status: 500");
        game->Tap("createTeamButton");
        ASSERT_TRUE(Opens("Popup_ConfirmBox"));
        Join(roses);
        // Ownership is what makes the joined team look like one that he created himself.
        roses.owner = &Me();
        Start();
        OpenClan();
        EXPECT_EQ(Profile().CoinCount(), 2500) << status;
        server.Leave(Me(), "Leave");
    }
}

TEST_F(ClanTest, JoiningTheFirstTeamBringsItsRewardOnce) {
    Start();
    OpenClan();
    game->Tap("contentParent");  // the first team in the list
    ASSERT_TRUE(Opens("Popup_AboutTeam"));
    game->Run(0.5f);
    game->SavePicture("clan-team");
    game->Tap("joinButton");
    ASSERT_TRUE(Opens("Popup_ClaimReward"));
    EXPECT_EQ(Profile().CoinCount(), 1500);
    // The popup with the reward is still open at this restart. The coins must be saved by then,
    // and showing the popup must not be what pays them.
    Start();
    OpenClan();
    EXPECT_TRUE(Shows("ChatTab"));
    EXPECT_EQ(Profile().CoinCount(), 1500) << "joining reward comes once when the game closes during its show";

    game->Tap("teamAvatarButton");
    ASSERT_TRUE(Opens("Popup_AboutMyTeam"));
    game->Run(0.5f);
    game->Tap("leaveTeamButton");
    ASSERT_TRUE(Opens("Popup_LeaveTeam"));
    game->Run(0.5f);
    game->SavePicture("clan-leave-team");
    EXPECT_EQ(Scenes::FindNode("confirmButton")->Get<Image>()->SpritePath(), "ui/button-red");
    game->Tap("confirmButton");
    ASSERT_TRUE(Comes([this] { return Shows("JoinATeamTab"); }));
    EXPECT_FALSE(Me().team);
}

// Both requests take effect on the server while their answers are lost, so the game has to find
// out by itself that he has joined and later that he has left.
TEST_F(ClanTest, JoiningAndLeavingATeamCountAfterLostAnswers) {
    // In these tests a 302 to a POST means that the server has done the work and the answer is
    // useless, whereas a 500 means that the work was not done.
    const GameServer::Script lost{.status = 302};
    for (const char* request : {"POST /token/team/request/join/", "POST /token/team/leave/"}) {
        server.Next(request, lost);
        ExpectError("Status: 302");
    }
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Start();
    OpenClan();
    game->Tap("contentParent");  // the first team in the list
    ASSERT_TRUE(Opens("Popup_AboutTeam"));
    game->Run(0.5f);
    game->Tap("joinButton");
    ASSERT_TRUE(Comes([this] { return Shows("ChatTab"); }));
    game->Run(1);
    game->Tap("teamAvatarButton");
    ASSERT_TRUE(Opens("Popup_AboutMyTeam"));
    game->Run(0.5f);
    game->Tap("leaveTeamButton");
    ASSERT_TRUE(Opens("Popup_LeaveTeam"));
    game->Run(0.5f);
    game->Tap("confirmButton");
    EXPECT_TRUE(Comes([this] { return Shows("JoinATeamTab"); }));
}

TEST_F(ClanTest, JoinedTeamOpensWhenItsFirstFetchFails) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Start();
    OpenClan();
    game->Tap("contentParent");  // the first team in the list
    ASSERT_TRUE(Opens("Popup_AboutTeam"));
    game->Run(0.5f);
    // Queued only once the popup is open, because opening the clan fetches the team too and would
    // use up this failure before the join.
    server.Next("GET /token/team/info/", {.status = 500});
    ExpectError("Status: 500");
    game->Tap("joinButton");
    EXPECT_TRUE(Comes([this] { return Shows("ChatTab"); }));
}

// The server has accepted a request for lives, and refuses a second one. When the answer was lost, the chat could not
// be fetched.
struct UnansweredRequestTest : ClanTest {
    // Leaves the test with a request that the server holds and the game believes failed. A fatal
    // failure in here keeps the test body from running.
    void SetUp() override {
        Join(roses);
        Start();
        OpenClan();
        server.Next("POST /token/player/heart/request/", {.status = GameServer::BadGateway});
        ExpectError("Status: 502");
        // Queued after OpenClan, which fetches the chat itself and would otherwise take this
        // failure.
        server.Next("GET /token/chat/", {.status = 500});
        ExpectError("Status: 500");
        game->Tap("requestHeartButton");
        ASSERT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
    }
};

TEST_F(UnansweredRequestTest, StartsTheWaitAfterASecondTap) {
    game->Run(1);  // until the chat shows the request
    // The taps fall three and four hours after the first request. At three the button must lock
    // and show the remaining time, at four it must be free. A wait counted from the second tap
    // would have only one of its hours behind it by then.
    game->clock.Pass(std::chrono::hours(3));
    game->Tap("requestHeartButton");
    EXPECT_TRUE(Comes([this] { return Shows("remainedTimePresenter"); }));
    const Button& button = *Scenes::FindNode("requestHeartButton")->Get<Button>();
    EXPECT_FALSE(button.IsInteractable());
    game->clock.Pass(std::chrono::hours(1));
    game->Tap("ChatTabButton");
    EXPECT_TRUE(button.IsInteractable()) << "wait counts from the request whose answer was lost";
}

// The server still refuses a new request, but the game does not know for how long. The full wait from now on would be
// too long.
TEST_F(UnansweredRequestTest, StartsNoFullWaitHoursLater) {
    // MoveTime counts in seconds, so this is three hours. About one hour of the wait is left,
    // which the restarted game cannot know, so it shows an error and leaves the button usable.
    server.MoveTime(3 * 3600);
    Start();
    OpenClan();
    game->Tap("requestHeartButton");
    ASSERT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
    EXPECT_TRUE(Scenes::FindNode("requestHeartButton")->Get<Button>()->IsInteractable());
}

// An earlier request for lives has left the chat. That must not count as a sign that the new one has arrived.
TEST_F(ClanTest, FailedLifeRequestCanBeRepeated) {
    Join(roses);
    server.AskForLives(Me());
    Start();
    OpenClan();
    // Cleared only after the game has loaded the chat, so the game still knows the old request
    // while the server no longer has it.
    roses.chat.clear();
    server.Next("POST /token/player/heart/request/", {.status = 500});
    ExpectError("Status: 500");
    game->Tap("requestHeartButton");
    game->Run(1);
    EXPECT_TRUE(Scenes::FindNode("requestHeartButton")->Get<Button>()->IsInteractable());
}

// One long session: he helps Anna, writes a message, asks for lives, receives three and takes what
// he has room for. Later steps build on the state that earlier ones leave, so their order matters.
TEST_F(ClanTest, TeamMatesRequestGiveAndTakeLives) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    server.Join(Me(), roses);
    server.AskForLives(Anna());
    // New messages go to the front of the server's chat, so this is Anna's request. The id is
    // copied because later messages take its place at the front.
    const std::string request = roses.chat.front().id;
    Start();
    OpenClan();
    // Looks the button up anew on each call, so that no pointer is kept across a reload of the
    // chat, which may rebuild its rows.
    const auto helpButton = [] { return Scenes::FindNode("helpButton")->Get<Button>(); };
    game->Tap("helpButton");
    // A donation pays 5 coins on top of the 1000 that the player has here.
    ASSERT_TRUE(Comes([this] { return Profile().CoinCount() == 1005; }));
    EXPECT_THAT(Anna().lives, SizeIs(1));
    EXPECT_EQ(store.GetInt("LIFE_EXCHANGE_MESSAGE_KEY_" + request), 1)
        << "game remembers the count that the request's bar has shown";
    game->Tap("ChatTabButton");
    EXPECT_FALSE(helpButton()->IsInteractable()) << "help button stays off while the chat reloads";
    game->Run(1);
    EXPECT_FALSE(helpButton()->IsInteractable()) << "help button stays off after the chat has reloaded";

    game->Tap("messageInput");
    // Text written from right to left must reach the server in the order in which it was typed,
    // not in an order arranged for display.
    Input::Type("سلام");
    game->Step();
    Input::PressKey(Key::Enter);
    ASSERT_TRUE(Comes([this] { return roses.chat.front().text == "سلام"; }));

    game->Tap("requestHeartButton");
    ASSERT_TRUE(Comes([] { return Scenes::FindNode("remainedTimePresenter")->IsActiveInTree(); }));
    EXPECT_EQ(roses.chat.front().type, "LifeRequest");
    game->Tap("FriendsTabButton");
    game->Run(0.2f);
    // The wait ends while another tab is open, so the chat has to work out the button's state
    // again when the player comes back.
    game->clock.Pass(std::chrono::hours(5));
    game->Tap("ChatTabButton");
    game->Run(1);
    EXPECT_TRUE(Scenes::FindNode("requestHeartButton")->Get<Button>()->IsInteractable())
        << "lives can be requested again after the wait";

    server.Join(server.Player("clara"), roses);
    // All three answer the same request, so the inbox gets one entry with three donors. With 4
    // lives of 5 he has room for one, which leaves 3 - 1 = 2 donors in the entry.
    for (const char* giver : {"anna", "ben", "clara"}) server.GiveLife(server.Player(giver), Me());
    Profile().SetLifeCount(4);
    game->Run(0.5f);
    game->SavePicture("clan-chat");
    game->Tap("goButton");
    ASSERT_TRUE(Comes([this] { return Shows("consumeButton"); }));
    game->Run(0.5f);
    game->SavePicture("clan-inbox");
    game->Tap("consumeButton");
    ASSERT_TRUE(Comes([this] { return Profile().LifeCount() == 5; }));
    ASSERT_THAT(Me().lives, SizeIs(1));
    EXPECT_THAT(Me().lives[0].donors, SizeIs(2)) << "lives that the player has no room for stay in the inbox";
    game->Run(2);
    // Now he has all 5 lives, so this tap must end inside the game: the count of requests stays at
    // the one from the first tap.
    game->Tap("consumeButton");
    EXPECT_THAT(server.Asked("POST /token/player/heart/consume/"), SizeIs(1))
        << "no lives are taken while the player has all of them";

    game->Screens().GetPopup<Popup_Tasks>()->Back();
    Profile().SetLifeCount(0);
    game->Screens().OpenPopup<Popup_Life>(Delegate<>());
    game->Run(0.5f);
    game->SavePicture("clan-lives");
    // The two lives that stayed in the inbox above are what this button can lead to.
    game->Tap("inboxOpenerButton");
    EXPECT_TRUE(Comes([this] { return Shows("consumeButton"); })) << "popup for lives leads to the inbox";
}

TEST_F(ClanTest, UnansweredDonationPaysOnceAfterARestart) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    server.AskForLives(Anna());
    Start();
    OpenClan();
    // The server gives Anna the life but the game hears nothing, so at the next start the game has
    // to remember the donation and collect its 5 coins.
    server.Next("POST /token/player/heart/donate/", {.never = true});
    game->Tap("helpButton");
    // The restart must wait until the donation has reached the server. Otherwise there would be
    // nothing to be paid for.
    ASSERT_TRUE(Comes([this] { return Anna().lives.size() == 1; }));
    Start();
    OpenClan();
    EXPECT_TRUE(Comes([this] { return Profile().CoinCount() == 1005; }));
    game->Tap("ChatTabButton");
    game->Run(1);
    EXPECT_EQ(Profile().CoinCount(), 1005) << "coins for a donation come once";
}

// Here the game stays open, so it must confirm the donation by itself and pay the 5 coins without
// a restart.
TEST_F(ClanTest, DonationPaysAtOnceAfterLostAnswer) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    server.AskForLives(Anna());
    Start();
    OpenClan();
    server.Next("POST /token/player/heart/donate/", {.status = 302});
    ExpectError("Status: 302");
    game->Tap("helpButton");
    EXPECT_TRUE(Comes([this] { return Profile().CoinCount() == 1005; }));
}

// Team mates have given the player lives, which wait in his inbox.
struct GivenLivesTest : ClanTest {
    // Each giver answers a request of their own, so {"anna", "ben"} makes two inbox entries with
    // one life each. The server is filled before Start, but own lives can be set only afterwards,
    // in the profile of the game that is now running.
    void Begin(int ownLives, const std::vector<const char*>& givers) {
        store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
        Join(roses);
        for (const char* giver : givers) {
            server.AskForLives(Me());
            server.GiveLife(server.Player(giver), Me());
        }
        Start();
        Profile().SetLifeCount(ownLives);
        OpenClan();
    }
    void OpenInbox() {
        game->Tap("goButton");
        ASSERT_TRUE(Comes([this] { return Shows("consumeButton"); }));
        game->Run(0.5f);
    }
    // Calls the row's handler directly, because buttons in different rows share one name and a tap
    // by name could not choose between them. The index counts from 0 in the order in which the
    // rows are found.
    void Take(std::size_t donation) {
        Scenes::Root().FindAll<Clan::ClanDonationInboxElement>().at(donation)->OnConsumeClick();
    }
    // Takes an entry when the game is expected to report a failure, and closes the message so that
    // the next step can reach the inbox. A failed ASSERT leaves only this helper, and the calling
    // test goes on.
    void TakeWithAnError(std::size_t donation) {
        Take(donation);
        ASSERT_TRUE(Opens("Popup_ConfirmBox"));
        game->Run(0.5f);
        game->Tap("confirmButton");
        game->Run(0.5f);
    }
};

TEST_F(GivenLivesTest, AreReceivedAfterLostAnswer) {
    Begin(1, {"anna"});
    OpenInbox();
    server.Next("POST /token/player/heart/consume/", {.status = 302});
    ExpectError("Status: 302");
    Take(0);
    EXPECT_TRUE(Comes([this] { return Shows("ReceivedLives"); }));
    EXPECT_EQ(Profile().LifeCount(), 2);
    EXPECT_TRUE(Opens("Popup_Tasks"));
}

TEST_F(GivenLivesTest, ManyGiversStandBesideTheButton) {
    Begin(1, {"anna"});
    // Twelve times the same friend is enough, since only the number of avatars matters for the
    // layout. It is set before the inbox opens, so that the game fetches all twelve.
    Me().lives[0].donors.assign(12, &Anna());
    OpenInbox();
    ASSERT_TRUE(Comes([] { return Scenes::FindNode("donorsAvatarsContainer")->ChildCount() == 12; }));
    game->Step(2);
    game->SavePicture("clan-inbox-many-givers");
    const Node& lastGiver = Scenes::FindNode("donorsAvatarsContainer")->ChildAt(11);
    const Node& button = *Scenes::FindNode("consumeButton");
    // The button's left edge is its centre minus half its scaled width: a centre of 400, a width
    // of 200 and a scale of 0.5 give 400 - 100 * 0.5 = 350.
    EXPECT_LT(lastGiver.WorldPosition().x, button.WorldPosition().x - button.Size().x / 2 * button.WorldScale().x);
}

// The answer is lost, and only one of the lives has left the inbox.
TEST_F(GivenLivesTest, AreReceivedWhenTheSameFriendGaveTwo) {
    Begin(4, {"anna"});
    // One entry now holds two lives from Anna, and 4 own lives leave room for one. Afterwards Anna
    // is still among the donors, so the game has to count her lives and not merely look whether
    // she is gone.
    Me().lives[0].donors.push_back(&Anna());
    OpenInbox();
    server.Next("POST /token/player/heart/consume/", {.status = 302});
    ExpectError("Status: 302");
    Take(0);
    EXPECT_TRUE(Comes([this] { return Shows("ReceivedLives"); }));
    EXPECT_EQ(Profile().LifeCount(), 5);
}

TEST_F(GivenLivesTest, UnconfirmedOnesArriveWithTheNextTaken) {
    Begin(1, {"anna", "ben"});
    OpenInbox();
    server.Next("POST /token/player/heart/consume/", {.status = 302});
    // The game looks into the inbox after the lost answer, and both looks fail. It therefore
    // reports an error although the server has already handed out the life.
    server.Next("GET /token/player/heart/inbox/", {.status = 500, .times = 2});
    for (const char* status : {"Status: 302", "Status: 500", "Status: 500"}) ExpectError(status);
    TakeWithAnError(0);
    Take(1);
    // Taking Ben's life must also bring Anna's unconfirmed one: 1 + 1 + 1 = 3.
    EXPECT_TRUE(Comes([this] { return Profile().LifeCount() == 3; }));
}

TEST_F(GivenLivesTest, CanBeTakenAgainAfterLostAnswer) {
    Begin(1, {"anna"});
    OpenInbox();
    server.Next("POST /token/player/heart/consume/", {.status = 302});
    server.Next("GET /token/player/heart/inbox/", {.status = 500, .times = 2});
    for (const char* status : {"Status: 302", "Status: 500", "Status: 500"}) ExpectError(status);
    TakeWithAnError(0);
    // The same entry is taken a second time, although the server has already emptied it. The life
    // must arrive once, so 1 becomes 2 and neither stays 1 nor becomes 3.
    Take(0);
    EXPECT_TRUE(Comes([this] { return Profile().LifeCount() == 2; }));
    EXPECT_TRUE(Opens("Popup_Tasks"));
}

TEST_F(GivenLivesTest, UnconfirmedOneWaitsUntilThereIsRoom) {
    Begin(3, {"anna", "ben"});
    OpenInbox();
    // This time the server has not handed out the first life, so taking the second brings only
    // that one: 3 becomes 4.
    server.Next("POST /token/player/heart/consume/", {.status = 500});
    ExpectError("Status: 500");
    TakeWithAnError(0);
    Take(1);
    ASSERT_TRUE(Comes([this] { return Profile().LifeCount() == 4; }));
    Profile().SetLifeCount(5);
    Me().lives.clear();  // now the server has no more lives for him
    const std::string asked = store.GetString("Clan_AskedForLives_advertising");
    // An empty text would make substr(1) below throw, and it would mean that the game has not
    // noted the unconfirmed life at all.
    ASSERT_FALSE(asked.empty());
    // Drops the first and the last character: of 10 characters the 8 in between remain. The game
    // must still understand a note stored in this form.
    store.SetString("Clan_AskedForLives_advertising", asked.substr(1, asked.size() - 2));  // as an earlier version did
    Start();
    // With all 5 lives there is no room, so the waiting one must neither be added nor be
    // forgotten.
    EXPECT_EQ(Profile().LifeCount(), 5);
    Profile().SetLifeCount(3);
    game->Tap("clanButton");
    EXPECT_TRUE(Comes([this] { return Profile().LifeCount() == 4; }))
        << "unconfirmed life arrives once there is room for it";
}

TEST_F(GivenLivesTest, AreShownAsReceivedWhileTheInboxLoads) {
    Begin(4, {"anna"});
    // The inbox falls due after one second of server time and the answer about the lives after
    // two. The reloaded list therefore arrives in between and must not wipe out the message about
    // received lives.
    server.Next("GET /token/player/heart/inbox/", {.late = 1});
    server.Next("POST /token/player/heart/consume/", {.late = 2});
    game->Tap("goButton");
    game->Run(0.5f);
    game->Tap("consumeButton");
    for (int seconds = 0; seconds < 2; ++seconds) {
        game->Run(0.5f);
        server.MoveTime(1);
    }
    EXPECT_TRUE(Comes([this] { return Shows("ReceivedLives"); }));
}

TEST_F(GivenLivesTest, ArriveAtTheNextStartAfterLostAnswer) {
    // Set up without Begin, because here both givers answer a single request, which puts two lives
    // into one entry.
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    for (const bool isServerSlow : {false, true}) {
        SCOPED_TRACE(isServerSlow);
        server.AskForLives(Me());
        for (const char* giver : {"anna", "ben"}) server.GiveLife(server.Player(giver), Me());
        Start();
        Profile().SetLifeCount(3);
        OpenClan();
        OpenInbox();
        // In the first round the server takes the lives out and stays silent. In the second it
        // answers 500 and leaves them in place, until the test removes them below.
        server.Next("POST /token/player/heart/consume/", {.status = isServerSlow ? 500 : 0, .never = !isServerSlow});
        game->Tap("consumeButton");
        if (isServerSlow) {  // the server takes the lives out after the game has checked
            ExpectError("Status: 500");
            ASSERT_TRUE(Opens("Popup_ConfirmBox"));
            // Gives the game time to look and find the lives still in the inbox, so it has every
            // reason to think that nothing was taken.
            game->Run(1);
            Me().lives.clear();
        }
        ASSERT_TRUE(Comes([this] { return Me().lives.empty(); }));
        EXPECT_EQ(Profile().LifeCount(), 3);
        Start();
        // Both lives arrive at the start itself, before the clan is opened: 3 + 2 = 5.
        EXPECT_TRUE(Comes([this] { return Profile().LifeCount() == 5; }));
        // Makes room again, so that a second delivery would show as 5 instead of being hidden by
        // the full count.
        Profile().SetLifeCount(3);
        game->Tap("clanButton");
        game->Run(1);
        EXPECT_EQ(Profile().LifeCount(), 3) << "given lives arrive once";
    }
}

TEST_F(GivenLivesTest, CannotBeTakenTwiceWhileTheInboxLoads) {
    Begin(1, {"anna"});
    // The fresh inbox is held back, so the button tapped below comes from what the game knew
    // before. Once the life is taken, the button must go without waiting for the new list.
    server.Next("GET /token/player/heart/inbox/", {.late = 10});
    game->Tap("goButton");
    game->Run(0.5f);
    game->Tap("consumeButton");
    ASSERT_TRUE(Comes([this] { return Profile().LifeCount() == 2; }));
    EXPECT_FALSE(Shows("consumeButton"));
}

// A late inbox already shows that the lives were taken, before the answer about them arrives.
TEST_F(GivenLivesTest, ArriveOnceWhenTheInboxIsEmptyFirst) {
    Begin(1, {"anna"});
    OpenInbox();
    server.Next("POST /token/player/heart/consume/", {.status = 500});
    ExpectError("Status: 500");
    for (const GameServer::Script& look : {GameServer::Script(), {.body = "{}", .late = 1}})
        server.Next("GET /token/player/heart/inbox/", look);
    TakeWithAnError(0);
    // The empty inbox falls due after one second and the answer to this request after two, so the
    // game hears of the same life twice.
    server.Next("POST /token/player/heart/consume/", {.late = 2});
    game->Tap("consumeButton");
    ASSERT_TRUE(Comes([this] { return Me().lives.empty(); }));
    for (int seconds = 0; seconds < 2; ++seconds) {
        server.MoveTime(1);
        game->Run(0.5f);
        // The life must be there after the first second, from the empty inbox alone, and the
        // answer in the next second must not raise 2 to 3.
        EXPECT_EQ(Profile().LifeCount(), 2);
    }
}

TEST_F(GivenLivesTest, InPersianErrorsAreNotCutOff) {
    const auto isWithin = [](const Node& around) {
        // The centre minus half the width, with no scale: a text centred at 500 and 300 wide
        // starts at 350, which fits into a row that starts at 340.
        const auto leftEdge = [](const Node& node) { return node.WorldPosition().x - node.Size().x / 2; };
        return leftEdge(*Scenes::FindNode("ClanAnimatedErrorText")) >= leftEdge(around);
    };
    store.SetString("CurrentLanguage", "fa");
    // With all 5 lives, tapping the button below brings the error instead of a life. The language
    // is stored before this call because Begin starts the game.
    Begin(5, {"anna"});
    OpenInbox();
    game->Tap("consumeButton");
    EXPECT_TRUE(isWithin(Scenes::Root().Find<Clan::ClanDonationInboxElement>()->GetNode()))
        << "error about full lives fits into its row";

    // A player in a team does not get the page for a new one, so he leaves before the second error
    // is checked.
    server.Leave(Me(), "Leave");
    Start();
    OpenClan();
    game->Tap("CreateTeamTabButton");
    game->Run(0.5f);
    game->Tap("minimumLevelLeftArrowButton");
    EXPECT_TRUE(isWithin(*Scenes::FindNode("CreateTeamTab"))) << "error about the lowest level fits into the page";
}

// Every failure on the way into the clan must end in a message that can be closed, with no waiting
// popup left over and the menu usable again. That the next round can tap the clan button proves
// the latter.
TEST_F(ClanTest, ServerErrorsNeverLockThePlayerIn) {
    Start();
    struct Case {
        std::string request;
        GameServer::Script answer;
        std::string error = {};
    };
    // An empty error means that nothing is logged: the 403 carries a text for the player, and the
    // bare 200 is reported to him only. The last two cases differ in that a body that cannot be
    // read is logged as a parsing error, not by status.
    const Case cases[] = {
        {"GET /token/player/info/", {.status = 403, .body = R"({"detail": "You are not welcome."})"}},
        {"GET /token/player/info/", {.status = 500}, "Status: 500"},
        {"GET /token/player/info/", {.status = 200}},
        {"GET /token/team/info/", {.status = 200, .body = "<html>"}, "Parsing Server Response"},
        {"GET /token/chat/", {.status = 500}, "Status: 500"},
    };
    for (const Case& one : cases) {
        if (!one.error.empty()) ExpectError(one.error);
        server.Next(one.request, one.answer);
        game->Tap("clanButton");
        ASSERT_TRUE(Opens("Popup_ConfirmBox")) << one.request;
        EXPECT_FALSE(Shows("Popup_ClanWaiting"));
        game->Run(0.5f);
        game->Tap("confirmButton");
        game->Run(0.5f);
    }
    float& timeout = ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().timeout;
    const float usual = std::exchange(timeout, 0.5f);
    // No answer at all is the one case that only the timeout can end, hence the shortened one
    // while this request runs.
    server.Next("GET /token/team/info/", {.never = true});
    game->Tap("clanButton");
    ASSERT_TRUE(Opens("Popup_ClanWaiting"));
    ASSERT_TRUE(Opens("Popup_ConfirmBox")) << "silent server ends the wait with a message";
    timeout = usual;
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(0.5f);

    // Announced once for two rounds, because the 429 is logged and the 403 is not.
    ExpectError("Status: 429");
    for (const int status : {429, 403}) {
        server.Next("GET /token/chat/", {.status = status, .body = R"({"detail": "You are in no team."})"});
        OpenClan();
        EXPECT_TRUE(Shows("JoinATeamTab")) << "player without a team enters the clan without its chat";
        game->Tap("closeButton");
        game->Run(0.5f);
    }

    // The HTTP status is a success but the code in the body is not a join, so the game must show
    // an error and end its waiting.
    server.Next("POST /token/team/request/join/", {.status = 200, .body = R"({"code": 204})"});
    game->Screens().OpenPopup<Clan::Popup_AboutTeam>(std::to_string(roses.id));
    game->Run(1);
    game->Tap("joinButton");
    ASSERT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
    EXPECT_FALSE(Shows("Popup_ClanWaiting"));
}

TEST_F(ClanTest, LongFriendListReusesAFewRows) {
    for (int i = 0; i < 1000; ++i) {
        Me().friends.push_back(&server.Player("friend " + std::to_string(i)));
        // Scores fall from 1000 to 1 in the order of the list.
        Me().friends.back()->score = 1000 - i;
    }
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(1);
    game->Drag({560, 300}, {0, -250});
    // The first fetch came with opening the tab, so the pull must account for the second.
    EXPECT_TRUE(Comes([this] { return server.Asked("GET /token/friend/").size() == 2; }))
        << "pulling the friend list refreshes it";
    game->Run(1);
    Node& rows = *Scenes::FindNode("friendsList")->FindNode("rows");
    // The list is as tall as if all rows existed, more than 80 units for each of the 1000 friends,
    // although fewer than ten rows are made.
    EXPECT_GT(rows.Size().y, 80'000);
    game->Drag({560, 200}, {0, 200});
    // Counted after a first drag, so that it includes rows needed only while scrolling. The ten
    // drags that follow must reuse these and add none.
    const std::size_t made = rows.ChildCount();
    EXPECT_LT(made, 10u);
    for (int i = 0; i < 10; ++i) game->Drag({560, 150}, {0, 300}, 5);
    game->Run(1);
    EXPECT_EQ(rows.ChildCount(), made);
    const float place = rows.AnchoredPosition().y;
    EXPECT_GT(place, 1000);
    game->SavePicture("clan-friends");
    // The friend with the lowest score goes, so the refresh brings a changed list and still must
    // not jump back to the top.
    Me().friends.pop_back();
    game->Tap("FriendsTabButton");
    game->Run(1);
    EXPECT_GE(rows.AnchoredPosition().y, place) << "refreshed friend list keeps its scroll position";

    game->Tap("LeaderboardTabButton");
    game->Run(0.5f);
    game->Tap("playersButton");
    game->Run(1);
    game->SavePicture("clan-board");
    const Node& board = *Scenes::FindNode("players")->FindNode("rows");
    EXPECT_GT(board.Size().y, 80'000);
    EXPECT_LT(board.ChildCount(), 10u);
}

TEST_F(ClanTest, UnknownTeamAvatarsBecomeTheDefault) {
    using namespace Clan::ClanAvatarsUtilities;
    Start();
    // The first background with the first logo is the default pair that unknown avatars must turn
    // into.
    const std::string usual = ConvertSpriteNamesToServerAvatarPath(
        {AllTeamAvatarsBackgroundSprites().front(), AllTeamAvatarsLogoSprites().front()});
    const std::string best = ConvertSpriteNamesToServerAvatarPath(
        {AllTeamAvatarsBackgroundSprites().back(), AllTeamAvatarsLogoSprites().back()});
    // The last pair is converted to sprites and back and must come out unchanged, which shows that
    // a valid avatar is not replaced by the default.
    EXPECT_EQ(ConvertSpriteNamesToServerAvatarPath(GetTeamAvatarSpritesFromServerTeamAvatar(best)), best);
    // Texts with too few parts, with paths in place of names or with an unknown logo fall back as
    // a whole pair, and each logs one error. No part of them may end up in a resource path.
    for (const std::string foreign : {"", "one", "../../ui/coin,../../ui/coin", "Clan_TeamAvatar_Background_Star,no"}) {
        ExpectError("Couldn't Convert Server Team Avatar To Resource Sprites, Returning Defaults");
        EXPECT_EQ(ConvertSpriteNamesToServerAvatarPath(GetTeamAvatarSpritesFromServerTeamAvatar(foreign)), usual);
    }
}

TEST_F(ClanTest, IntroducesItselfOnceAfterUnlocking) {
    store.SetInt("Clan_Is_Intro_Shown", 0);
    // Must be set before Start, so that the game starts with this unlock level.
    server.config["clanServerConfig"] = R"({"isClanActive": true, "unlockLevel": 36})";
    Start();
    OpenClan();
    EXPECT_TRUE(Shows("AboutClanTab"));
    game->Screens().ClosePopup(true);

    Profile().SetLastUnlockedLevel(35);
    // The server counts one level more than the last unlocked one, 35 + 1 = 36, which just reaches
    // the unlock level. The restart waits until the server knows it.
    ASSERT_TRUE(Comes([this] { return Me().level == 36; }));
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Start();
    EXPECT_TRUE(As<Popup_MainMenu>(game->Screens().CurrentPopup()))
        << "introduction stays closed for a player who has joined a team before";
    store.SetInt("Clan_Has_Joined_A_Team_Before", 0);
    Start();
    ASSERT_TRUE(Opens("Popup_ClanIntro")) << game->Screens().CurrentPopup()->GetNode().Name();
    game->Run(0.5f);
    game->Tap("confirmButton");
    ASSERT_TRUE(Comes([this] { return Shows("JoinATeamTab"); }));
    // The introduction has been confirmed, so this start must stay on the main menu although
    // nothing else has changed.
    Start();
    game->Run(1);
    EXPECT_TRUE(As<Popup_MainMenu>(game->Screens().CurrentPopup()));
}

TEST_F(ClanTest, PlayerSentAwayIsToldAndSeesOtherTeams) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    // Each of these controls may be the first that he touches after being sent away, so each must
    // notice it by itself. Every round joins and starts anew.
    for (const char* touched :
         {"sendMessageButton", "requestHeartButton", "ChatTabButton", "MyTeamTabButton", "teamAvatarButton"}) {
        Join(roses);
        Start();
        OpenClan();
        game->Tap("messageInput");
        // Some text has to be in the input, or the send button would have no message to send.
        Input::Type("Good morning!");
        game->Step();
        server.Leave(Me(), "Kick");
        game->Tap(touched);
        ASSERT_TRUE(Opens("Popup_ConfirmBox")) << touched;
        EXPECT_THAT(Scenes::FindNode("messageText")->Get<Text>()->GetText(),
                    testing::HasSubstr("no longer in the team"));
        game->Run(0.5f);
        game->Tap("confirmButton");
        EXPECT_TRUE(Comes([this] { return Shows("JoinATeamTab"); })) << touched;
    }
}

TEST_F(ClanTest, PlayerWhoInheritsTheTeamCanChangeItAtOnce) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    Start();
    OpenClan();
    game->Tap("MyTeamTabButton");
    game->Run(0.5f);
    EXPECT_FALSE(Shows("editTeamButton"));
    // Ben goes before Anna, so that nobody but the player is left to take over the team.
    server.Leave(server.Player("ben"), "Leave");
    server.Leave(Anna(), "Leave");
    game->Tap("MyTeamTabButton");
    EXPECT_TRUE(Comes([this] { return Shows("editTeamButton"); }));
}

TEST_F(ClanTest, OwnerAcceptsAndKicksMembersAndEditsTheTeam) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    server.Join(Me(), roses);
    roses.owner = &Me();
    roses.minLevel = 50;  // more than the owner's own level
    roses.waiting.push_back(&server.Player("clara"));
    server.Write(server.Player("clara"), roses, "JoinRequest");
    Start();
    OpenClan();
    game->Tap("acceptButton");
    // Anna, Ben, the owner and now Clara make four.
    ASSERT_TRUE(Comes([this] { return roses.members.size() == 4; }));

    game->Tap("MyTeamTabButton");
    game->Run(1);
    // Every row uses the same node names. The first row whose button is enabled gets names of its
    // own, so that the taps below reach that row and no other.
    for (Node& row : Scenes::FindNode("membersContentContainer")->FindNode("contentParent")->Children())
        if (row.FindNode("kickBubbleOpenerButton")->Get<Button>()->IsInteractable()) {
            row.FindNode("kickBubbleOpenerButton")->SetName("opener");
            row.FindNode("kickButton")->SetName("kick");
            break;
        }
    game->Touch("opener");
    // A cancelled touch must not leave the button pressed, or it would ignore the quick tap that
    // follows.
    Input::Cancel(0);
    game->Step();
    Input::Press(0, Input::Position());  // on a slow device a whole tap can fit into one frame
    Input::Release(0, Input::Position());
    game->Step();
    game->Tap("kick");
    ASSERT_TRUE(Opens("Popup_KickPlayerFromTeam"));
    game->Run(0.5f);
    game->SavePicture("clan-send-away");
    EXPECT_EQ(Scenes::FindNode("confirmButton")->Get<Image>()->SpritePath(), "ui/button-red");
    game->Tap("confirmButton");
    ASSERT_TRUE(Comes([this] { return roses.members.size() == 3 && !Shows("Popup_KickPlayerFromTeam"); }));
    // The Ref is kept outside the lambda because the text changes some frames later. After the
    // kick it must read three members of thirty places.
    const Ref<Node> count = *Scenes::FindNode("MyTeamTab")->FindNode("membersCountText");
    EXPECT_TRUE(Comes([&count] { return count->Get<TextAdapter>()->GetText() == "3/30"; }));
    EXPECT_EQ(Me().team, &roses);

    game->Tap("editTeamButton");
    game->Run(0.5f);
    // Switches the team to private, which the server confirms below.
    game->Tap("rightArrow");
    game->Tap("minimumLevelRightArrowButton");
    EXPECT_TRUE(Shows("ClanAnimatedErrorText")) << "minimum level above the owner's own shows an error";
    // Dora joins while the popup is open, so the list behind it is out of date. After the edit it
    // must show 3 + 1 = 4 members.
    server.Join(server.Player("dora"), roses);
    game->Tap("confirmButton");
    ASSERT_TRUE(Comes([this] { return roses.isPrivate && !Shows("Popup_EditTeam"); }));
    EXPECT_EQ(roses.name, "Roses");
    // The limit of 50 stays, although it is above the owner's own level: saving other changes must
    // not lower it.
    EXPECT_EQ(roses.minLevel, 50);
    const Node& members = *Scenes::FindNode("membersContentContainer")->FindNode("contentParent");
    EXPECT_TRUE(Comes([&members] { return members.ChildCount() == 4; })) << "list lacks who came meanwhile";
}

}  // namespace
