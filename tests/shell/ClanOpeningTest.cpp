/*
 * Opens the clan from the main menu, the inbox and the lives popup and checks what a player meets
 * on the way: a missing name, expired tokens, lessons, rewards and refused requests. A test first
 * prepares the stored values and the fake server, then calls Start and taps nodes by name. Answers
 * queued with server.Next are used up by the next matching requests, so the place of such a line
 * decides which request fails. Opens and Comes let the game run until something happens, while
 * Shows looks at once.
 */
#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/Events.h"
#include "clan/screens/Popup_AboutTeam.h"
#include "economy/view/Popup_Life.h"
#include "server/ServerConfigManager.h"
#include "social/view/InboxManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/RecordedEvents.h"
#include "tests/support/shell/PlayedClan.h"

namespace {

TEST_F(ClanTest, AsksForPlayerNameBeforeOpening) {
    server.config["clanServerConfig"] = R"({"isClanActive": false, "unlockLevel": 1})";
    store.SetString("CachedUserName", "");
    Start();
    EXPECT_FALSE(Shows("clanButton"));

    server.config["clanServerConfig"] = R"({"isClanActive": true, "unlockLevel": 1})";
    // A second Start takes up the changed configuration, and the button that was missing is there
    // to be tapped.
    Start();
    game->device.isOnline = false;
    game->Tap("clanButton");
    ASSERT_TRUE(Opens("Popup_ConfirmBox")) << "clan button shows a message while offline";
    game->device.isOnline = true;
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(0.5f);

    game->Tap("clanButton");
    ASSERT_TRUE(Opens("Popup_UserProfileNameRegistration"));
    game->Run(0.5f);
    game->Tap("closeButton");
    game->Run(1);
    EXPECT_TRUE(As<Popup_MainMenu>(game->Screens().CurrentPopup())) << "clan stays closed without a player name";

    game->Tap("clanButton");
    ASSERT_TRUE(Opens("Popup_UserProfileNameRegistration"));
    game->Run(0.5f);
    game->Tap("nameInput");
    Input::Type("Nila");
    game->Step();
    game->Tap("confirmButton");
    ASSERT_TRUE(Opens("Popup_ClanMain"));
    EXPECT_EQ(Me().name, "Nila");
}

TEST_F(ClanTest, StillOpensWhenTokensExpire) {
    Start();
    // The tokens have to expire while the clan is opening. One more request for the player info
    // than before the tap shows that this is under way.
    const std::size_t asked = server.Asked("GET /token/player/info/").size();
    game->Tap("clanButton");
    ASSERT_TRUE(Comes([&] { return server.Asked("GET /token/player/info/").size() > asked; }));
    server.ExpireAccessTokens();
    server.ExpireRefreshTokens();
    ASSERT_TRUE(Opens("Popup_ClanMain"));
    EXPECT_TRUE(Shows("JoinATeamTab"));
}

TEST_F(ClanTest, TouchThatClosesTheLessonOnTeamsOpensTheTeam) {
    // Zero marks lesson 101 as not yet shown, so it opens over the list of teams.
    store.SetInt(TutorialManager::TutorialShowedString(101), 0);
    Start();
    game->Tap("clanButton");
    ASSERT_TRUE(Opens("Popup_Tutorial"));
    game->Run(1);
    game->SavePicture("clan-tutorial");
    game->Tap("contentParent");  // the first team in the list
    EXPECT_TRUE(Opens("Popup_AboutTeam"));
}

TEST_F(ClanTest, JoiningRewardComesBeforeTheTutorial) {
    store.SetInt(TutorialManager::TutorialShowedString(103), 0);
    Join(roses);
    Start();
    game->Tap("clanButton");
    ASSERT_TRUE(Opens("Popup_ClaimReward"));
    game->Run(1);
    // Nothing is tapped from here on: the reward goes away by itself, and the lesson follows
    // without ever sharing the screen with it.
    EXPECT_FALSE(Shows("Popup_Tutorial"));
    EXPECT_TRUE(Opens("Popup_Tutorial"));
    EXPECT_FALSE(Shows("Popup_ClaimReward"));
}

TEST_F(ClanTest, MemberListShowsServerErrorAndRetries) {
    // Without this mark, the reward for joining a first team would open over the clan.
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    const std::string request = "GET /token/team/" + std::to_string(roses.id) + "/members/";
    // This refusal meets the request made while the clan opens, and the second one below meets the
    // tap on the tab. The list thus has no rows yet when the indicator for an empty list is
    // checked, and the retry is the first request to succeed.
    server.Next(request, {.status = 403, .body = R"({"detail": "Come back later."})"});
    Start();
    OpenClan();
    Node& list = *Scenes::FindNode("membersContentContainer");
    const auto rows = [&list] { return list.FindNode("contentParent")->ChildCount(); };
    server.Next(request, {.status = 403, .body = R"({"detail": "Come back later."})"});
    RecordedEvents events;
    ServiceLocator::Find<EventManager>().Register(events);
    game->Tap("MyTeamTabButton");
    EXPECT_EQ(events.Count<Clan::OnClanTabSwitched>(), 1u);
    EXPECT_TRUE(list.FindNode("refreshingIndicatorWhenNoContentToShow")->IsActiveInTree());
    ASSERT_TRUE(Comes([&list] { return list.FindNode("retryButton")->IsActiveInTree(); }));
    EXPECT_EQ(list.FindNode("serverErrorPresenter")->Get<TextAdapter>()->GetText(), "Come back later.");
    // Tap goes by name, so the button of this list gets a name of its own first.
    list.FindNode("retryButton")->SetName("retry");
    game->Tap("retry");
    ASSERT_TRUE(Comes([&] { return rows() == 3; }));
    EXPECT_FALSE(list.FindNode("serverErrorPresenter")->IsActiveInTree());

    server.Join(server.Player("clara"), roses);
    // Unlike the 403 above, a 500 is logged as an error, so it has to be announced with
    // ExpectError.
    server.Next(request, {.status = 500});
    ExpectError("Status: 500");
    game->Tap("MyTeamTabButton");
    game->Run(1);
    EXPECT_EQ(rows(), 3u) << "member list keeps its rows after a failed refresh";
    game->Drag({560, 300}, {0, -250});
    EXPECT_TRUE(Comes([&] { return rows() == 4; })) << "pulling the member list refreshes it";
    EXPECT_EQ(Scenes::FindNode("MyTeamTab")->FindNode("membersCountText")->Get<TextAdapter>()->GetText(), "4/30");
}

TEST_F(ClanTest, LongServerMessageStaysInItsFrame) {
    Start();
    OpenClan();
    Clan::ClanErrorUtilities::ShowAnimatedError(
        "You have asked too many teams today. Please try again tomorrow, or join one that is open to everybody.",
        *Scenes::FindNode("JoinATeamTab"));
    game->Step();
    // The text is measured after a step, and its laid out width must not exceed the width of its
    // node.
    const Text& message = *Scenes::FindNode("ClanAnimatedErrorText")->FindNode("text")->Get<Text>();
    EXPECT_LE(message.Layout().Size().x, message.GetNode().Size().x);
}

TEST_F(ClanTest, InboxLeadsPlayersWithoutATeamToTheClan) {
    Start();
    const auto openInbox = [] { ServiceLocator::Find<InboxManager>().OpenInboxTab(); };
    openInbox();
    ASSERT_TRUE(Comes([this] { return Shows("clanOpenerButton"); }));
    game->Run(0.5f);
    game->Tap("clanOpenerButton");
    ASSERT_TRUE(Opens("Popup_ClanMain"));
    EXPECT_FALSE(Shows("Popup_Tasks"));
    game->Screens().CurrentPopup()->Back();
    Join(roses);
    openInbox();
    EXPECT_TRUE(Comes([this] { return !Shows("clanOpenerButton"); })) << "member of a team is not led to the teams";
}

TEST_F(ClanTest, LivesPopupHasNoInboxOnceTheClanIsSwitchedOff) {
    Start();
    const auto hasInbox = [this] {
        const Ptr<Popup_Life> lives = game->Screens().OpenPopup<Popup_Life>(Delegate<>());
        const bool isShown = Shows("inboxOpenerButton");
        lives->Close();
        // The popup gets half a second to close, so that the next call starts from the same
        // screen.
        game->Run(0.5f);
        return isShown;
    };
    EXPECT_TRUE(hasInbox());
    // The new configuration leaves out isClanActive, and that alone counts as switched off,
    // although unlockLevel is still met.
    ServiceLocator::Find<ServerConfigManager>().Take(R"({"config": {"clanServerConfig": {"unlockLevel": 1}}})");
    EXPECT_FALSE(hasInbox());
}

TEST_F(ClanTest, TeamPageDoesNotShowThePreviousTeam) {
    gameserver::Team& owls = server.AddTeam("Owls", {"clara"});
    Start();
    const auto open = [this](const gameserver::Team& team) {
        return game->Screens().OpenPopup<Clan::Popup_AboutTeam>(std::to_string(team.id));
    };
    open(roses);
    // The first page must have shown a name before it is closed, or there would be nothing left
    // over that the second page could show by mistake.
    ASSERT_TRUE(Comes([this] { return Shows("nameText"); }));
    game->Screens().CurrentPopup()->Close();
    game->Run(1);
    Node& page = open(owls)->GetNode();
    EXPECT_FALSE(page.FindNode("nameText")->IsActiveInTree());
    ASSERT_TRUE(Comes([&page] { return page.FindNode("nameText")->IsActiveInTree(); }));
    EXPECT_EQ(page.FindNode("nameText")->Get<TextAdapter>()->GetText(), "Owls");
}

}  // namespace
