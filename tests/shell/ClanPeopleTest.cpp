/*
 * Plays chat, life requests, friends, team search and team creation against a fake server, mostly
 * when answers are refused, late or lost. In server.Next, status 302 means that the server does
 * what it was asked but the game gets no usable answer, while 403, 429 and 500 leave the request
 * undone. A late answer is held back until server.MoveTime has passed that many seconds, whereas
 * game->clock moves the time of the phone. The tests compare what the screens show with the state
 * kept by the server, such as roses.chat or Me().letters, to find requests that were sent twice or
 * forgotten.
 */
#include <gmock/gmock.h>

#include "analytics/AnalyticsManager.h"
#include "clan/game/ClanAnalyticsController.h"
#include "clan/game/ClanAvatarsUtilities.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "runtime/interface/InputField.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/shell/PlayedClan.h"

// Chat, given lives and friends.

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// A missing or hidden node gives an empty text instead of a crash, so this can be polled by Comes
// before the node exists. An empty result therefore does not tell whether the node is there.
std::string Says(std::string_view name) {
    const Ptr<Node> node = Scenes::FindNode(name);
    return node && node->IsActiveInTree() ? node->Get<Text>()->GetText() : "";
}
// Unlike Says, this needs the input field to be in the scene, so the chat has to be open.
std::string Line() { return Scenes::FindNode("messageInput")->Get<InputField>()->GetText(); }
// The button has to exist, and being usable does not mean that it can be seen. Tests that care
// about both ask Shows as well.
bool CanUse(std::string_view button) { return Scenes::FindNode(button)->Get<Button>()->IsInteractable(); }

TEST_F(ClanTest, ChatMessageIsSentOnceAfterLostAnswer) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    // With an empty chat, the counts and texts below can come only from messages of this test.
    roses.chat.clear();
    Start();
    OpenClan();
    game->Tap("sendMessageButton");  // without a message, it leads to the input field
    Input::Type("Hello");
    game->Step();
    server.Next("POST /token/chat/", {.status = 403, .body = R"({"detail": "Be kind."})"});
    game->Tap("sendMessageButton");
    ASSERT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
    EXPECT_EQ(Line(), "Hello") << "refused chat message stays in the input field";
    game->Run(2);

    server.Next("POST /token/chat/", {.status = 302});  // the server carried it out
    ExpectError("Status: 302");
    game->Tap("sendMessageButton");
    // The second tap comes while the fate of the first message is still open. It must not post
    // again, so the chat ends with one message: the refused attempt before left none, and the lost
    // answer left one.
    game->Tap("sendMessageButton");
    ASSERT_TRUE(Comes([] { return Says("messageText") == "Hello"; }));
    EXPECT_THAT(roses.chat, SizeIs(1));
    EXPECT_EQ(Line(), "");

    // A refresh that is still running could bring Anna's message by itself. Once it is over, the
    // return to the front has to be what loads the chat.
    ASSERT_TRUE(Comes([this] { return !Shows("refreshingIndicatorWhenHavingContentToShow"); }));
    game->GetRuntime().SetFocused(false);
    server.Say(Anna(), "Go away");
    game->GetRuntime().SetFocused(true);
    ASSERT_TRUE(Comes([] { return bool(Scenes::FindNode("reportBubble")); }))
        << "chat shows new messages when the game returns to the front";
    game->Run(0.5f);
    // The player's own message may have a node of the same name, so the one beside the report
    // bubble is renamed before it is tapped.
    Scenes::FindNode("reportBubble")->Parent()->FindNode("speech")->SetName("her speech");
    game->Tap("her speech");
    game->Tap("reportButton");
    EXPECT_FALSE(Scenes::FindNode("reportBubble")) << "reported message disappears before the server answers";
    EXPECT_TRUE(Comes([this] { return roses.reported.size() == 1; }));
}

// The answer to the first message is lost, and a second one is sent meanwhile.
TEST_F(ClanTest, DeliveredMessageDoesNotReturnToTheInputField) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    Start();
    OpenClan();
    server.Next("POST /token/chat/", {.status = 302, .late = 1});
    ExpectError("Status: 302");
    for (const char* text : {"Hello", "Good morning"}) {
        Scenes::FindNode("messageInput")->Get<InputField>()->SetText(text);
        game->Tap("sendMessageButton");
        // The newest message is at the front, so this waits until the server has the text. It does
        // not wait for the answer to "Hello", which is still held back when "Good morning" is
        // sent.
        ASSERT_TRUE(Comes([&] { return roses.chat.front().text == text; }));
    }
    game->Run(0.5f);
    // Now the lost answer to "Hello" reaches the game. The message is in the chat already, so the
    // text must not come back to the field, and no error may appear.
    server.MoveTime(1);
    game->Run(1);
    EXPECT_EQ(Line(), "");
    EXPECT_FALSE(Shows("ClanAnimatedErrorText"));
}

// The network was gone for a while, so nobody could look whether it had arrived.
TEST_F(ClanTest, MessageThatMayHaveArrivedIsNotSentAgain) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    Start();
    OpenClan();
    const auto say = [this] {
        Scenes::FindNode("messageInput")->Get<InputField>()->SetText("Hello");
        game->Tap("sendMessageButton");
    };
    // Leaves the game in doubt: the message has arrived, its answer is lost, and the look into the
    // chat that should settle it fails as well. The text then returns to the input field, as if it
    // had not been sent.
    const auto sayInVain = [this, say] {
        server.Next("POST /token/chat/", {.status = 302});  // the server carried it out
        ExpectError("Status: 302");
        server.Next("GET /token/chat/", {.status = 500});
        ExpectError("Status: 500");
        say();
        ASSERT_TRUE(Comes([] { return Line() == "Hello"; }));
    };
    sayInVain();
    // This time the chat can be fetched. The game finds "Hello" there and clears the field instead
    // of posting, so the server has seen one POST.
    game->Tap("sendMessageButton");
    game->Run(1);
    EXPECT_EQ(Line(), "");
    EXPECT_THAT(server.Asked("POST /token/chat/"), SizeIs(1));

    sayInVain();
    game->Tap("ChatTabButton");
    EXPECT_TRUE(Comes([] { return Line() == ""; })) << "message that the chat shows leaves the input field";
    // The earlier "Hello" is accounted for, so the same text now counts as a new message. The
    // POSTs add up to 3: one for each of the two attempts in vain and this one.
    say();
    EXPECT_TRUE(Comes([this] { return server.Asked("POST /token/chat/").size() == 3; }))
        << "message that the chat shows can be sent once more";
}

// Both arrive while the player is in a tunnel, and nobody can look whether they have.
TEST_F(ClanTest, SeveralMessagesThatMayHaveArrivedAreNotSentAgain) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    Start();
    OpenClan();
    // Both answers are held back for a second and then lost, and both looks into the chat fail.
    // That makes the four errors announced below.
    server.Next("POST /token/chat/", {.status = 302, .late = 1, .times = 2});
    server.Next("GET /token/chat/", {.status = 500, .times = 2});
    for (const char* status : {"Status: 302", "Status: 302", "Status: 500", "Status: 500"}) ExpectError(status);
    for (const char* text : {"Hello", "Good morning"}) {
        Scenes::FindNode("messageInput")->Get<InputField>()->SetText(text);
        game->Tap("sendMessageButton");
        ASSERT_TRUE(Comes([&] { return roses.chat.front().text == text; }));
    }
    server.MoveTime(1);
    ASSERT_TRUE(Comes([] { return Line() == "Hello"; }));
    game->Run(0.5f);
    // Both messages have reached the server, so this tap may clear the field but must not post.
    // The count stays at the two POSTs from the loop.
    game->Tap("sendMessageButton");
    game->Run(1);
    EXPECT_EQ(Line(), "");
    EXPECT_THAT(server.Asked("POST /token/chat/"), SizeIs(2));
}

TEST_F(ClanTest, DonatedLifeStaysCountedWhileTheChatReloads) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.chat.clear();
    server.AskForLives(Anna());
    // Ben's gift makes the count start at 1/5, and the player's own help brings it to 2/5.
    server.GiveLife(server.Player("ben"), Anna());
    Start();
    OpenClan();
    EXPECT_EQ(Says("countText"), "1/5");
    game->Tap("helpButton");
    ASSERT_TRUE(Comes([] { return Says("countText") == "2/5"; }));
    // The chat is asked for again, but its answer waits for 10 seconds. Until then the game has to
    // show what it knows itself, or the count would fall back to 1/5 and the button could be used
    // twice.
    server.Next("GET /token/chat/", {.late = 10});
    game->Tap("ChatTabButton");
    EXPECT_EQ(Says("countText"), "2/5") << "donated life stays counted while an older chat is shown";
    EXPECT_FALSE(CanUse("helpButton"));
    server.MoveTime(10);
    game->Run(1);
    EXPECT_EQ(Says("countText"), "2/5");
    // The player starts with 1000 coins, and helping a member of the team brings 5. Helping a
    // friend brings none, as the next test shows.
    EXPECT_EQ(Profile().CoinCount(), 1005);
}

TEST_F(ClanTest, FriendsAreAcceptedAndExchangeLives) {
    gameserver::Player& clara = server.Player("clara");
    clara.name = "Clara";
    Me().friends = {&Anna()};
    Anna().friends = {&Me()};
    const auto askForLife = [this] { Me().letters.push_back({902, &Anna(), "LifeRequest", ""}); };
    Me().letters.push_back({901, &clara, "FriendRequest", ""});
    askForLife();
    // A letter of another kind lies between the requests and must not keep them from being shown.
    Me().letters.push_back({903, &clara, "Parcel", ""});
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    EXPECT_EQ(Says("usernameText"), "Clara");
    game->Tap("acceptButton");
    ASSERT_TRUE(Comes([this] { return !Shows("acceptButton"); }));
    EXPECT_THAT(Me().friends, SizeIs(2));
    game->Run(0.5f);  // until the list is loaded again

    EXPECT_EQ(Says("countText"), "0/1");
    // The first two answers leave the count at 0/1 and show an error. The third one is lost after
    // the life was given, so the game has to find out by itself and show 1/1 without an error.
    for (const int status : {500, 403, 302}) {  // the server carries out only the last one
        server.Next("POST /token/friend/heart/donate/", {.status = status});
        if (status != 403) ExpectError("Status: " + std::to_string(status));
        game->Tap("helpButton");
        ASSERT_TRUE(Comes([&] { return status == 302 ? Says("countText") == "1/1" : Shows("ClanAnimatedErrorText"); }));
        // The error of one round has to be gone before the next, or the next wait would be met by
        // the old text.
        ASSERT_TRUE(Comes([this] { return !Shows("ClanAnimatedErrorText"); }));
    }
    // It has the id 902 again, so it is the request that was just helped and not a new one. The
    // count must not fall back to 0/1.
    askForLife();  // the server still reports the old request
    game->Run(2);
    EXPECT_EQ(Says("countText"), "1/1");
    EXPECT_FALSE(CanUse("helpButton"));
    EXPECT_EQ(Profile().CoinCount(), 1000) << "helping a friend brings no coins";

    Me().letters.clear();
    game->Tap("requestHeartButton");
    ASSERT_TRUE(Comes([this] { return Shows("goButton"); }))
        << "requests page shows the player's own request for lives";
    EXPECT_FALSE(Shows("countText")) << "nobody knows how many friends have helped";
    // The wait has to outlive a restart: after it, the time left is shown and the button stays
    // locked.
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    EXPECT_TRUE(Shows("remainedTimePresenter"));
    EXPECT_FALSE(CanUse("requestHeartButton"));

    Me().friends.clear();
    Me().letters.clear();
    game->Tap("friendsButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    EXPECT_TRUE(Shows("noFriendsContainer"));
    EXPECT_TRUE(Shows("inviteButton")) << "player without friends can search for some";

    Me().letters.push_back({904, &clara, "FriendRequest", ""});
    game->Tap("LeaderboardTabButton");
    game->Run(0.5f);
    // The button was gone while there were neither friends nor letters. Leaving the tab and coming
    // back has to be enough to bring it.
    game->Tap("FriendsTabButton");
    EXPECT_TRUE(Comes([this] { return Shows("requestsButton"); })) << "a first request brings the button that shows it";
}

// An old request, which the server still reports, must not start the wait.
TEST_F(ClanTest, LifeRequestToFriendsStartsWaitAfterLostAnswer) {
    Me().friends = {&Anna()};
    Me().letters.push_back({++server.lastMessage, &Me(), "MyLifeRequest", ""});
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    ASSERT_TRUE(Comes([this] { return Shows("requestHeartButton"); }));
    // A request that fails, or seems to, shows an error and starts no wait, so the button stays
    // usable. The error has to vanish before the lambda returns, since the next call waits for the
    // same text.
    const auto askInVain = [this](int status) {
        server.Next("POST /token/friend/heart/request/", {.status = status});
        ExpectError("Status: " + std::to_string(status));
        game->Tap("requestHeartButton");
        ASSERT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
        EXPECT_TRUE(CanUse("requestHeartButton"));
        ASSERT_TRUE(Comes([this] { return !Shows("ClanAnimatedErrorText"); }));
    };
    askInVain(500);
    game->Tap("requestHeartButton");  // arrives
    ASSERT_TRUE(Comes([this] { return Shows("remainedTimePresenter"); }));
    ASSERT_TRUE(Comes([this] { return !Shows("ClanAnimatedErrorText"); }));
    // The wait lasts 4 hours. Both clocks are moved, so the game and the server agree that it is
    // over.
    game->clock.Pass(std::chrono::hours(4));
    server.MoveTime(4 * 60 * 60);
    ASSERT_TRUE(Comes([] { return CanUse("requestHeartButton"); }));
    askInVain(500);
    server.Next("GET /token/friend/inbox/", {.status = 500});
    ExpectError("Status: 500");
    askInVain(302);  // the server carried it out, but the inbox could not be fetched
    game->Tap("requestsButton");
    game->Run(0.5f);
    game->clock.Pass(std::chrono::hours(3));
    // The server still counts the request whose answer was lost 3 hours ago and refuses this one.
    // The refusal tells the game that a wait is running, and it has to count from the earlier
    // attempt: 3 hours are gone, and the one below completes the 4.
    game->Tap("requestHeartButton");  // is refused
    EXPECT_TRUE(Comes([this] { return Shows("remainedTimePresenter"); }));
    EXPECT_FALSE(CanUse("requestHeartButton"));
    game->clock.Pass(std::chrono::hours(1));
    game->Tap("requestsButton");
    EXPECT_TRUE(CanUse("requestHeartButton")) << "wait counts from the request whose answer was lost";
}

TEST_F(ClanTest, FriendsCanBeAskedForLivesWhenTheInboxFails) {
    Me().friends = {&Anna()};
    // The inbox tells whether an older request is still open. When it cannot be fetched, the
    // button must stay usable instead of waiting for it.
    server.Next("GET /token/friend/inbox/", {.status = 500, .times = 2});
    ExpectError("Status: 500");
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestHeartButton");
    EXPECT_TRUE(Comes([this] { return Shows("remainedTimePresenter"); }));
}

TEST_F(ClanTest, HelpedFriendsRequestDisappearsAfterSwitchingPages) {
    Me().friends = {&Anna()};
    Me().letters.push_back({902, &Anna(), "LifeRequest", ""});
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    server.Next("POST /token/friend/heart/donate/", {.late = 1});
    game->Tap("helpButton");
    // Anna has her life now, but the answer is held back. It comes while the player is on another
    // tab, when the page with the request is not open to be updated.
    ASSERT_TRUE(Comes([this] { return Anna().lives.size() == 1; }));
    game->Tap("LeaderboardTabButton");
    server.MoveTime(1);
    game->Run(0.5f);
    game->Tap("FriendsTabButton");
    EXPECT_TRUE(Comes([this] { return !Shows("helpButton"); }));
    EXPECT_TRUE(Shows("requestHeartButton") && !Shows("inviteButton")) << "page with the requests is open again";
}

TEST_F(ClanTest, AcceptedRequestStaysGoneWhenAnOlderListArrives) {
    gameserver::Player& clara = server.Player("clara");
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.owner = &Me();
    roses.waiting.push_back(&clara);
    server.Write(clara, roses, "JoinRequest");
    Me().friends = {&Anna()};
    Me().letters.push_back({901, &clara, "FriendRequest", ""});
    Start();
    OpenClan();
    // Starts loading a list by tapping its tab, accepts a request before the list arrives and then
    // lets the list in. It was asked for before the request was accepted and may still contain it,
    // so the game has to remember what was accepted. The button is checked twice: while the list
    // is under way and after it has come.
    const auto acceptDuring = [this](const std::string& request, std::string_view tab, const auto& isAccepted) {
        server.Next(request, {.late = 2});
        game->Tap(tab);
        game->Tap("acceptButton");
        ASSERT_TRUE(Comes(isAccepted));
        EXPECT_TRUE(Comes([this] { return !Shows("acceptButton"); })) << request << " is still under way";
        server.MoveTime(2);
        game->Run(0.5f);
        EXPECT_FALSE(Shows("acceptButton")) << request;
    };
    // The team has three members with the player, and Clara is the fourth. Below, she becomes the
    // second friend beside Anna.
    acceptDuring("GET /token/chat/", "ChatTabButton", [this] { return roses.members.size() == 4; });
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    acceptDuring("GET /token/friend/inbox/", "requestsButton", [this] { return Me().friends.size() == 2; });
}

TEST_F(ClanTest, JoinRequestCountsAsAcceptedAfterLostAnswer) {
    gameserver::Player& clara = server.Player("clara");
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.waiting.push_back(&clara);
    server.Write(clara, roses, "JoinRequest");
    Me().letters.push_back({901, &clara, "FriendRequest", ""});
    Start();
    OpenClan();
    // Taps accept until the server has really done it. After each of the three refusals the
    // request has to stay, because the next round taps the same button. After the lost answer it
    // has to go, as the game finds that it was accepted.
    const auto acceptUntilItIsDone = [this](const std::string& request, std::string_view error) {
        for (const int status : {500, 429, 403}) {  // the server does nothing
            server.Next(request, {.status = status});
            if (status != 403) ExpectError("Status: " + std::to_string(status));
            game->Tap("acceptButton");
            ASSERT_TRUE(Comes([this, error] { return Shows(error); })) << request << status;
            game->Run(0.5f);
            // The team shows its errors as a text that fades by itself, the friends page as a box
            // that has to be confirmed. The same steps serve both.
            if (Shows("confirmButton")) game->Tap("confirmButton");
            ASSERT_TRUE(Comes([this, error] { return !Shows(error); }));
        }
        server.Next(request, {.status = 302});  // the server has carried it out
        ExpectError("Status: 302");
        game->Tap("acceptButton");
        EXPECT_TRUE(Comes([this] { return !Shows("acceptButton"); })) << request;
    };
    acceptUntilItIsDone("POST /token/team/request/accept/", "ClanAnimatedErrorText");
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    acceptUntilItIsDone("POST /token/friend/accept/request/", "Popup_ConfirmBox");
}

// Somebody else has answered first, and the requests are gone.
TEST_F(ClanTest, AnsweringAVanishedRequestShowsAnError) {
    gameserver::Player& clara = server.Player("clara");
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.waiting.push_back(&clara);
    server.Write(clara, roses, "JoinRequest");
    Me().letters.push_back({902, &Anna(), "LifeRequest", ""});
    Start();
    OpenClan();
    // The server forgets the request while the game still shows it, so the answer meets nothing.
    // The request then goes away, but only after an error has told the player why nothing
    // happened.
    roses.waiting.clear();
    roses.chat.clear();
    game->Tap("acceptButton");
    EXPECT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
    EXPECT_TRUE(Comes([this] { return !Shows("acceptButton"); }));
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    // The letter is removed after the page has been drawn. The help must not be counted when it
    // reached nobody, so the text stays at 0/1.
    Me().letters.clear();
    game->Tap("helpButton");
    EXPECT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
    EXPECT_EQ(Says("countText"), "0/1");
}

// The player looks at the chat anew before the server answers. What he has touched is drawn anew then.
TEST_F(ClanTest, RefusedAnswerInARedrawnChatIsExplainedAndTheRequestStays) {
    gameserver::Player& clara = server.Player("clara");
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.waiting.push_back(&clara);
    server.Write(clara, roses, "JoinRequest");
    server.AskForLives(Anna());
    Start();
    OpenClan();
    for (const auto& [button, request] : {std::pair("acceptButton", "POST /token/team/request/accept/"),
                                          std::pair("helpButton", "POST /token/player/heart/donate/")}) {
        server.Next(request, {.status = 403, .late = 1});
        game->Tap(button);
        // The chat may be drawn anew only when the request is under way. Then the refusal finds
        // other nodes than those that were tapped, and it still has to show its error and give the
        // button back.
        ASSERT_TRUE(Comes([&] { return !server.Asked(request).empty(); })) << button;
        game->Tap("ChatTabButton");
        game->Run(0.5f);
        server.MoveTime(1);
        EXPECT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); })) << button;
        // The error of the first button has to be gone, or it would pass for that of the second.
        EXPECT_TRUE(Comes([this] { return !Shows("ClanAnimatedErrorText"); })) << button;
        EXPECT_TRUE(Shows(button) && CanUse(button));
    }
}

TEST_F(ClanTest, FriendRequestIsNoLongerShownOnceItIsGone) {
    struct Case {
        const char* button;
        // In this case the request is gone because it has led to what the player wants, so it
        // disappears without a message. In the other two, a box explains why it cannot be
        // answered.
        bool areFriends;  // Anna was asked, too, and has accepted first
        bool tellsWhy;
    };
    for (const auto& [button, areFriends, tellsWhy] :
         {Case{"acceptButton", true, false}, {"acceptButton", false, true}, {"rejectButton", false, true}}) {
        Me().friends.clear();
        Me().letters.push_back({901, &Anna(), "FriendRequest", ""});
        Start();
        OpenClan();
        game->Tap("FriendsTabButton");
        ASSERT_TRUE(Comes([this] { return Shows("requestsButton"); }));
        game->Tap("requestsButton");
        ASSERT_TRUE(Comes([this] { return Shows("acceptButton"); }));
        game->Run(0.5f);
        // The list was loaded with the request in it, and now the server no longer has it.
        // Clearing the letters earlier would leave no button to tap.
        Me().letters.clear();
        if (areFriends) Me().friends = {&Anna()};
        game->Tap(button);
        EXPECT_TRUE(Comes([this] { return !Shows("acceptButton"); })) << button;
        EXPECT_EQ(Shows("Popup_ConfirmBox"), tellsWhy) << button;
    }
}

// The network was gone for a while, so the game could not check whether its first answer had arrived.
TEST_F(ClanTest, AnsweringARequestAgainSucceedsAfterLostAnswer) {
    gameserver::Player& clara = server.Player("clara");
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.chat.clear();
    roses.waiting.push_back(&clara);
    server.Write(clara, roses, "JoinRequest");
    Me().letters.push_back({901, &clara, "FriendRequest", ""});
    Start();
    OpenClan();
    // Accepts a request whose answer is lost while the check for it fails too, so the player sees
    // an error for something that was done. The second tap has to end well: the button goes and no
    // error comes, although the server has nothing left to accept.
    const auto acceptTwice = [this](const std::string& request, const std::string& look, std::string_view page,
                                    std::string_view error) {
        server.Next(request, {.status = 302});  // the server has carried it out
        ExpectError("Status: 302");
        // One failing look is for the check after the lost answer, the other for the reload when
        // the page is tapped. The old list with its button therefore stays for the second try.
        server.Next(look, {.status = 500, .times = 2});
        for (int looks = 0; looks < 2; ++looks) ExpectError("Status: 500");
        game->Tap("acceptButton");
        ASSERT_TRUE(Comes([this, error] { return Shows(error); })) << request;
        game->Run(0.5f);
        if (Shows("confirmButton")) game->Tap("confirmButton");
        ASSERT_TRUE(Comes([this, error] { return !Shows(error); }));
        game->Tap(page);
        game->Run(0.5f);
        game->Tap("acceptButton");
        EXPECT_TRUE(Comes([this] { return !Shows("acceptButton"); })) << request;
        EXPECT_FALSE(Shows(error)) << request;
    };
    acceptTwice("POST /token/team/request/accept/", "GET /token/chat/", "ChatTabButton", "ClanAnimatedErrorText");
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    acceptTwice("POST /token/friend/accept/request/", "GET /token/friend/inbox/", "requestsButton", "Popup_ConfirmBox");

    Me().friends = {&Anna()};
    Me().letters.push_back({902, &Anna(), "LifeRequest", ""});
    game->Tap("requestsButton");
    game->Run(1);
    server.Next("POST /token/friend/heart/donate/", {.status = 302});
    ExpectError("Status: 302");
    // One failure is enough here, because the page is not loaded again before the second tap. That
    // tap has to count the life given by the first one, so the text goes from 0/1 to 1/1.
    server.Next("GET /token/friend/inbox/", {.status = 500});
    ExpectError("Status: 500");
    game->Tap("helpButton");
    ASSERT_TRUE(Comes([this] { return Shows("ClanAnimatedErrorText"); }));
    ASSERT_TRUE(Comes([this] { return !Shows("ClanAnimatedErrorText"); }));
    game->Tap("helpButton");
    EXPECT_TRUE(Comes([] { return Says("countText") == "1/1"; }));
}

// The network is lost while the answer is under way, and the list is drawn anew.
TEST_F(ClanTest, AnsweringARequestAgainSucceedsAfterTheListWasRedrawn) {
    gameserver::Player& clara = server.Player("clara");
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.waiting.push_back(&clara);
    server.Write(clara, roses, "JoinRequest");
    Me().letters.push_back({901, &clara, "FriendRequest", ""});
    Start();
    OpenClan();
    // Here the list is drawn anew between the tap and its lost answer, so the doubt about the
    // first try must not be tied to the nodes that were tapped.
    const auto acceptTwice = [this](const std::string& request, const std::string& look, std::string_view page) {
        server.Next(request, {.status = 302, .late = 1});  // the server has carried it out
        server.Next(look, {.status = 500, .times = 2});
        for (const char* status : {"Status: 302", "Status: 500", "Status: 500"}) ExpectError(status);
        // The list has been loaded before, so looks are counted from here. The first new one is
        // the reload by the tapped page, and the second is the check after the lost answer.
        // Waiting for each keeps them in this order.
        const std::size_t looks = server.Asked(look).size();
        game->Tap("acceptButton");
        ASSERT_TRUE(Comes([&] { return server.Asked(request).size() == 1; }));
        game->Tap(page);
        ASSERT_TRUE(Comes([&] { return server.Asked(look).size() == looks + 1; }));
        server.MoveTime(1);
        ASSERT_TRUE(Comes([&] { return server.Asked(look).size() == looks + 2; }));
        game->Run(0.5f);
        game->Tap("acceptButton");
        EXPECT_TRUE(Comes([this] { return !Shows("acceptButton"); })) << request;
    };
    acceptTwice("POST /token/team/request/accept/", "GET /token/chat/", "ChatTabButton");
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("requestsButton");
    game->Run(0.5f);
    acceptTwice("POST /token/friend/accept/request/", "GET /token/friend/inbox/", "requestsButton");
}

TEST_F(ClanTest, LifeRequestStartsWaitWhileTheChatLoads) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    Start();
    OpenClan();
    server.Next("GET /token/chat/", {.late = 2});
    game->Tap("ChatTabButton");
    game->Tap("requestHeartButton");
    // The wait has to start with the answer to the request, while the chat is still held back. The
    // entry with 0/5 may follow later, when the chat has come.
    EXPECT_TRUE(Comes([this] { return Shows("remainedTimePresenter"); }));
    server.MoveTime(2);
    EXPECT_TRUE(Comes([] { return Says("countText") == "0/5"; })) << "chat shows the player's own request for lives";
}

TEST_F(ClanTest, ChatShowsAMessageSentWhileItWasLoading) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    roses.chat.clear();
    Start();
    OpenClan();
    server.Next("GET /token/chat/", {.late = 2});
    game->Tap("ChatTabButton");
    Scenes::FindNode("messageInput")->Get<InputField>()->SetText("Hello");
    game->Tap("sendMessageButton");
    // The chat was cleared, so front() may be read only once there is a message. The chat that is
    // still loading was asked for before this one was sent, and it must not wipe the message out.
    ASSERT_TRUE(Comes([this] { return !roses.chat.empty() && roses.chat.front().text == "Hello"; }));
    EXPECT_TRUE(Comes([] { return Says("messageText") == "Hello"; }));
    server.MoveTime(2);
    game->Run(0.5f);
    EXPECT_EQ(Says("messageText"), "Hello") << "message stays when the chat has loaded";
}

// The game reads the answer only when the phone wakes up.
TEST_F(ClanTest, LifeRequestWaitCountsFromTheRequestNotFromItsAnswer) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Join(roses);
    Start();
    OpenClan();
    server.Next("POST /token/player/heart/request/", {.late = 1});
    game->Tap("requestHeartButton");
    // The server has noted the request, but the game does not know it yet. The 3 hours that follow
    // pass before the answer is read.
    ASSERT_TRUE(Comes([this] { return Me().lastLifeRequest.has_value(); }));
    game->clock.Pass(std::chrono::hours(3));
    server.MoveTime(1);
    ASSERT_TRUE(Comes([this] { return Shows("remainedTimePresenter"); }));
    // Together with the 3 hours before, this makes 4, the full wait. Counted from the answer, 3
    // more hours would be left and the button would still be locked.
    game->clock.Pass(std::chrono::hours(1));
    game->Tap("ChatTabButton");
    EXPECT_TRUE(Comes([] { return CanUse("requestHeartButton"); }));
}

// The server gets the first request, but its answer is lost. So is the refusal of the second one, hours later.
TEST_F(ClanTest, LifeRequestWaitCountsFromTheFirstRequestAfterTwoLostAnswers) {
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Me().friends = {&Anna()};
    for (const bool asksTeam : {false, true}) {
        if (asksTeam) Join(roses);
        Start();
        OpenClan();
        if (!asksTeam) game->Tap("FriendsTabButton");
        ASSERT_TRUE(Comes([this] { return Shows("requestHeartButton"); }));
        game->Run(0.5f);
        server.Next(asksTeam ? "POST /token/player/heart/request/" : "POST /token/friend/heart/request/",
                    {.status = 302, .times = 2});
        server.Next(asksTeam ? "GET /token/chat/" : "GET /token/friend/inbox/", {.status = 500});
        for (const char* status : {"Status: 302", "Status: 500", "Status: 302"}) ExpectError(status);
        for (const char* shown : {"ClanAnimatedErrorText", "remainedTimePresenter"}) {
            game->Tap("requestHeartButton");
            ASSERT_TRUE(Comes([&] { return Shows(shown); })) << shown;
            // Two hours pass after each try, 4 in all since the first one. If the second try had
            // started the wait anew, 2 hours would be left at the end and the button would stay
            // locked.
            game->clock.Pass(std::chrono::hours(2));
        }
        game->Tap(asksTeam ? "ChatTabButton" : "requestsButton");
        EXPECT_TRUE(Comes([] { return CanUse("requestHeartButton"); })) << (asksTeam ? "team" : "friends");
    }
}

TEST_F(ClanTest, LifeRequestWaitKeepsItsLengthAfterAClockCorrection) {
    Join(roses);
    store.SetInt("Clan_Has_Joined_A_Team_Before", 1);
    Start();
    OpenClan();
    // The phone is a day ahead when the request is made, and the loop sets it right. The wait must
    // not end at the jump back, and it must be over 4 hours later. Measured against the
    // uncorrected time, it would take 24 + 4 = 28 hours.
    game->clock.Pass(std::chrono::hours(24));
    game->Tap("requestHeartButton");
    ASSERT_TRUE(Comes([this] { return Shows("remainedTimePresenter"); }));
    for (const int hours : {-24, 4}) {
        game->clock.Pass(std::chrono::hours(hours));
        game->Tap("ChatTabButton");
        game->Run(1.5f);
        EXPECT_EQ(CanUse("requestHeartButton"), hours > 0);
    }
}

TEST_F(ClanTest, TeamSearchIgnoresATrailingBlank) {
    server.AddTeam("Owls", {"clara"});
    Start();
    OpenClan();
    game->Tap("searchButton");
    ASSERT_TRUE(Opens("Popup_ClanSearch"));
    game->Run(0.5f);
    Node& popup = game->Screens().CurrentPopup()->GetNode();
    // The button that opened this popup is called searchButton as well, so the one inside gets
    // another name before it is tapped.
    popup.FindNode("searchButton")->SetName("search");
    game->Tap("teamSearchInputField");
    Input::Type("owls ");
    game->Step();
    game->Tap("search");
    EXPECT_TRUE(Comes([&popup] { return popup.FindNode("contentParent")->ChildCount() == 1; }));
}

TEST_F(ClanTest, TeamSearchWorksWhileTheFirstTeamsLoad) {
    server.AddTeam("Owls", {"clara"});
    Start();
    OpenClan();
    // Queued after the clan has opened, so that the list of the search popup comes late.
    server.Next("GET /token/team/", {.late = 2});
    game->Tap("searchButton");
    ASSERT_TRUE(Opens("Popup_ClanSearch"));
    game->Run(0.5f);
    Node& popup = game->Screens().CurrentPopup()->GetNode();
    popup.FindNode("searchButton")->SetName("search");
    popup.FindNode("teamSearchInputField")->Get<InputField>()->SetText("owls");
    game->Tap("search");
    // The first teams arrive after the search was started. They must not replace its result, so
    // one team has to remain in the list.
    server.MoveTime(2);
    EXPECT_TRUE(Comes([&popup] { return popup.FindNode("contentParent")->ChildCount() == 1; }));
}

TEST_F(ClanTest, FailedFriendListIsNotShownAsEmpty) {
    Me().friends = {&Anna()};
    // The refusals are used up before the retry, which then gets the real list with Anna as its
    // one row. A page that took a refusal for an empty list would show noFriendsContainer.
    server.Next("GET /token/friend/", {.status = 403, .body = R"({"detail": "Come back later."})", .times = 2});
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(1);
    EXPECT_FALSE(Shows("noFriendsContainer"));
    Node& list = *Scenes::FindNode("friendsList");
    ASSERT_TRUE(list.FindNode("serverErrorPresenter")->IsActiveInTree());
    list.FindNode("retryButton")->SetName("retry");
    game->Tap("retry");
    EXPECT_TRUE(Comes([&list] { return list.FindNode("rows")->ChildCount() == 1; }));
}

TEST_F(ClanTest, NewFriendsAreSuggestedAndFound) {
    server.Player("clara").name = "Clara";
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("inviteButton");
    // The list is looked up anew at each call, since a search may replace what it holds.
    const auto list = [] { return Scenes::FindNode("searchResultContentContainer")->FindNode("contentParent"); };
    ASSERT_TRUE(Comes([&] { return bool(list()->FindNode("addButton")); }));
    EXPECT_TRUE(list()->FindNode("suggestedBanner"));
    game->Run(0.5f);
    // Nothing has been typed yet, so this tap leads to the input field. That is why the typing
    // below needs no tap on the field.
    game->Tap("searchButton");
    EXPECT_TRUE(CanUse("searchButton")) << "search button stays usable after an empty search";
    // Blanks on both sides are ignored, and a part of the name in small letters is enough to find
    // Clara.
    Input::Type(" clar ");
    game->Step();
    server.Next("GET /token/player/search/", {.status = 403, .body = R"({"detail": "Not now."})"});
    game->Tap("searchButton");
    ASSERT_TRUE(Comes([] { return Says("serverErrorPresenter") == "Not now."; }));
    game->Tap("searchButton");
    ASSERT_TRUE(Comes([&] { return bool(list()->FindNode("addButton")); }));
    EXPECT_FALSE(list()->FindNode("suggestedBanner"));
    EXPECT_EQ(list()->ChildCount(), 1u);
    game->Run(0.2f);
    list()->FindNode("addButton")->SetName("add Clara");
    // A 429 has to be shown to the player. After the lost answer further down, the button has to
    // lock instead, and Clara must have one letter: the refused try left none.
    server.Next("POST /token/friend/send/request/", {.status = 429});
    ExpectError("Status: 429");
    game->Tap("add Clara");
    ASSERT_TRUE(Opens("Popup_ConfirmBox")) << "nobody is asked again at once";
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(0.5f);
    server.Next("POST /token/friend/send/request/", {.status = 302});  // the server carried it out
    ExpectError("Status: 302");
    game->Tap("add Clara");
    ASSERT_TRUE(Comes([] { return !CanUse("add Clara"); }));
    EXPECT_THAT(server.Player("clara").letters, SizeIs(1));
}

TEST_F(ClanTest, NoPlayerFoundAppearsOnlyAfterASearch) {
    server.Next("GET /token/friend/suggest/", {.body = R"({"suggestions": []})"});
    Start();
    OpenClan();
    game->Tap("FriendsTabButton");
    game->Run(0.5f);
    game->Tap("inviteButton");
    ASSERT_TRUE(Opens("Popup_FriendsSearch"));
    // One node serves both cases, so the test keeps it and compares its text: the general one when
    // there are no suggestions, and the one about players after a search in vain.
    Node& nothing = *Scenes::FindNode("searchResultContentContainer")->FindNode("noContentToShowPresenter");
    ASSERT_TRUE(Comes([&nothing] { return nothing.IsActiveInTree(); }));
    EXPECT_EQ(nothing.Get<Text>()->GetText(), Localized("Clan/Shared/Nothing"));
    game->Run(0.5f);
    game->Tap("friendsSearchInputField");
    Input::Type("Zoe");
    game->Step();
    game->Tap("searchButton");
    EXPECT_TRUE(Comes([&nothing] { return nothing.Get<Text>()->GetText() == Localized("Clan/Search/NoPlayer"); }));
}

TEST_F(ClanTest, NewTeamGetsTheChosenLevelAndAvatar) {
    using namespace Clan::ClanAvatarsUtilities;
    server.config["clanServerConfig"] = R"({"isClanActive": true, "unlockLevel": 3})";
    Start();
    // The range of the minimum level matters here: the clan opens at level 3, and the player has
    // reached 5.
    Profile().SetLastUnlockedLevel(5);
    Profile().SetCoinCount(1999);
    OpenClan();
    game->Tap("CreateTeamTabButton");
    game->Run(0.5f);
    game->Touch("minimumLevelLeftArrowButton");
    EXPECT_EQ(Says("selectedMinimumLevelText"), "5");
    game->Run(0.4f);
    EXPECT_EQ(Says("selectedMinimumLevelText"), "3") << "minimum level keeps falling while the arrow is held";
    EXPECT_FALSE(Shows("ClanAnimatedErrorText"));
    game->Run(0.5f);
    EXPECT_TRUE(Shows("ClanAnimatedErrorText")) << "minimum level below the clan's own shows an error";
    // The finger has been down since Touch, and the level has run into its lower end at 3. The
    // arrow to the left locks there and works again as soon as the level is 4.
    Input::Release(0, Input::Position());
    game->Step();
    EXPECT_FALSE(Scenes::FindNode("minimumLevelLeftArrowButton")->Get<Control>()->IsInteractable());
    game->Tap("minimumLevelRightArrowButton");
    EXPECT_EQ(Says("selectedMinimumLevelText"), "4");
    EXPECT_TRUE(Scenes::FindNode("minimumLevelLeftArrowButton")->Get<Control>()->IsInteractable());

    game->Tap("changeAvatarButton");
    game->Run(0.5f);
    // One step to the left from the first logo or background leads to the last one, so both are
    // expected to be back() of their lists.
    game->Tap("logoLeftArrowButton");
    game->Tap("backgroundLeftArrowButton");
    game->Tap("okButton");
    game->Run(0.5f);
    game->Tap("teamNameInput");
    Input::Type("Owls");
    game->Step();
    game->Tap("createTeamButton");
    ASSERT_TRUE(Opens("Popup_ConfirmBox")) << "creating a team with one coin too few shows a message";
    game->Run(0.5f);
    game->Tap("confirmButton");
    ASSERT_TRUE(Opens("Popup_Shop"));
    game->Run(0.5f);
    game->Screens().CurrentPopup()->Back();
    game->Run(0.5f);
    EXPECT_THAT(server.Asked("POST /token/team/"), IsEmpty());
    // A team costs 2000 coins. With 1999 the game led to the shop without asking the server, and
    // the same button now goes through with the level and avatar chosen before.
    Profile().SetCoinCount(2000);
    game->Tap("createTeamButton");
    ASSERT_TRUE(Comes([this] { return Me().team != nullptr; }));
    EXPECT_EQ(Me().team->minLevel, 4);
    EXPECT_EQ(Me().team->avatar, ConvertSpriteNamesToServerAvatarPath(
                                     {AllTeamAvatarsBackgroundSprites().back(), AllTeamAvatarsLogoSprites().back()}));
}

TEST_F(ClanTest, DevOptionsWorkWithoutClanScreens) {
    Start();
    // No clan popup has been opened up to here, so joining and writing have to work on the models
    // alone.
    DevOptions::Run("Clan", "Join Team", {std::to_string(roses.id)});
    ASSERT_TRUE(Comes([this] { return bool(Models().myTeam); }));
    DevOptions::Run("ClanChat", "Send Message", {"Hello"});
    ASSERT_TRUE(Comes([this] { return roses.chat.front().text == "Hello"; }));
    DevOptions::Run("Clan", "Force Open Main Popup");
    ASSERT_TRUE(Opens("Popup_ClanMain"));
    EXPECT_TRUE(Shows("ChatTab"));
    server.Next("POST /token/team/leave/", {.status = 403, .body = R"({"detail": "Stay!"})"});
    // The option logs its failure itself, so even a 403 has to be announced here.
    ExpectError(R"(Leave Team Failed :{"StatusCode":403,)");
    DevOptions::Run("Clan", "Leave My Team");
    ASSERT_TRUE(Comes([this] { return server.Asked("POST /token/team/leave/").size() == 1; }));
    // The refusal gets time to arrive, since the team must still be there after it and not just
    // before.
    game->Run(0.5f);
    EXPECT_TRUE(Models().myTeam);
}

// Records the clan's analytics events without their prefix.
struct ClanReports : IAnalyticsProvider {
    // Keeps a reference to the vector of the test, which therefore has to outlive the sending of
    // events. An id such as "Clan:Team:Creation:EachTime" is noted as "Team:Creation:EachTime", as
    // the prefix has 5 characters, and events of other parts of the game are dropped.
    explicit ClanReports(std::vector<std::string>& notes) : notes(notes) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        for (const DesignEvent& design : event.DesignEvents())
            if (design.id.starts_with("Clan:")) notes.push_back(design.id.substr(5));
    }
    std::vector<std::string>& notes;
};

TEST_F(ClanTest, SendsFirstTimeAnalyticsOnce) {
    std::vector<std::string> notes;
    // The provider has to be there before Start, because the first two events are sent while the
    // game starts.
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<ClanReports>(notes));
    Start();
    EXPECT_THAT(notes, ElementsAre("General:Actiavtion", "General:Unlockness"));
    // Returns the notes of a single event. The old ones are cleared first, and the result is a
    // copy taken right after Propagate, so the events have to be sent before that call returns.
    const auto analyticsOf = [&](auto event) {
        notes.clear();
        ServiceLocator::Find<EventManager>().Propagate(event);
        return notes;
    };
    const std::string each = "General:PopupOpening:EachTime", daily = "General:PopupOpening:Daily";
    const Clan::OnClanMainPopupOpenedEvent opened;
    EXPECT_THAT(analyticsOf(opened), ElementsAre(each, daily, "General:PopupOpening:FirstTime"));
    EXPECT_THAT(analyticsOf(opened), ElementsAre(each));
    // A new day brings back the daily event but not the one for the first time. So the three
    // openings give three, one and two events.
    game->clock.Pass(std::chrono::hours(24));
    EXPECT_THAT(analyticsOf(opened), ElementsAre(each, daily));
    EXPECT_THAT(analyticsOf(Clan::OnTeamCreatedEvent()),
                ElementsAre("Team:Creation:EachTime", "Team:Creation:FirstTime"));
    EXPECT_THAT(analyticsOf(Clan::OnTeamCreatedEvent()), ElementsAre("Team:Creation:EachTime"));
    EXPECT_THAT(analyticsOf(Clan::JoinRequestAcceptedEvent()), ElementsAre("Team:Joining:RequestResponding:ACCEPTED"));
    EXPECT_THAT(analyticsOf(Clan::OnTeamChangedEvent()), IsEmpty());
}

}  // namespace
