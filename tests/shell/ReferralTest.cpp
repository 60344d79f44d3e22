/*
 * Plays the ways a player can invite friends: entering a friend's code, claiming prizes for
 * friends who came, and sharing for lives, coins or a win. The fixture runs the game against a
 * local GameServer, and Restart replaces the game while store and server keep their state. Other
 * people's actions are written straight into the server's players, and the answers of sharing apps
 * are given through the game's device. Most steps wait for a popup, tap a node by name, then
 * compare coins, lives or open popups.
 */
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>

#include "runtime/interface/ScrollView.h"
#include "server/client/URLRepositoryService.h"
#include "server/profile/Popup_UserProfileNameRegistration.h"
#include "social/ReferralCenter.h"
#include "social/view/referral/Popup_EnterReferralCode.h"
#include "social/view/referral/Popup_ReferralCenter.h"
#include "social/view/referral/Popup_ReferralCenterReminder.h"
#include "social/view/referral/Popup_ShareMenu.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_EndGameActiveShareSegment.h"
#include "ui/level/Popup_Win.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/rewards/Popup_ClaimReward.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using testing::HasSubstr;

struct ReferralTest : PlayedGame {
    // Store and server are filled before Restart, because the game built there reads them as it
    // starts.
    ReferralTest() {
        store.SetInt("LastUnlockedLevel", 20);
        store.SetString("GAME_SERVER_URLS", server.AddressList());
        store.SetInt("showInstallPlayGamesMessage", 1);
        // Each file is served under its name without the extension. The temporary stream lives
        // until the end of the statement, long enough for the iterator to read its buffer.
        for (const auto& file : std::filesystem::directory_iterator("assets/server/config"))
            server.config[file.path().stem()] =
                std::string(std::istreambuf_iterator<char>(std::ifstream(file.path()).rdbuf()), {});
        Restart();
        // The name carries a text tag, so a screen that prints it has to cope with markup in a
        // name.
        friends.name = "Anna <b>";
    }
    // The old game must be gone before a new one opens the same store. The delegate lets the game
    // poll the server while it runs, so requests are answered within game time.
    void Restart() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures, Delegate<>(server, &GameServer::Poll));
    }
    // A popup may already be open beneath the wait box while a request runs. Taps would then hit
    // the box, so both conditions are needed.
    template <class Popup>
    bool Opens() {
        return game->RunUntil([this] { return IsOpen<Popup>() && !IsOpen<Popup_WaitBox>(); }, 100);
    }
    // Needs the share menu to be open. The result is reported by hand, as if the player had come
    // back from the app, and the rewards depend on it.
    void ShareByTelegram() {
        game->Run(0.5f);
        game->Tap("telegramButton");
        game->device.shareResult(ShareResult::Shared, "Telegram");
        game->Run(0.5f);
    }
    void Win() {
        ForceWin();
        game->Run(1);
    }
    // Puts the text straight into the field and gives the button a moment to become usable. The
    // popup for entering a code must be open.
    void Submit(const std::string& code) {
        Scenes::FindNode("inputField")->Get<InputField>()->SetText(code);
        game->Run(0.3f);
        game->SavePicture("referral-enter-code");
        game->Tap("submitButton");
    }
    void OpenReferralCenter() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
        game->Tap("referralCenterButton");
        ASSERT_TRUE(Opens<Popup_ReferralCenter>());
        game->Run(0.5f);
    }

    GameServer server;
    // Bound to a player inside server, so it has to be declared after it.
    gameserver::Player& friends = server.Player("anna");
};

// Follows the coins through both prizes: the friend's code adds 100, the invited friend 500, and a
// second tap on the claimed prize adds nothing.
TEST_F(ReferralTest, FriendsCodeAndInvitedFriendPayOnce) {
    OpenReferralCenter();
    game->SavePicture("referral-center");
    const int coins = Profile().CoinCount();
    game->Tap("enterReferralCodeButtonObject");
    game->Run(0.5f);
    // An empty field keeps the button off, so no empty code can be sent.
    EXPECT_FALSE(Scenes::FindNode("submitButton")->Get<Control>()->IsInteractable());
    // Announced before the request that brings it. The unknown code ends in a message box, and the
    // entry popup stays for another try.
    ExpectError("Status: 404");
    Submit("nobody");
    ASSERT_TRUE(Opens<Popup_ConfirmBox>());
    game->Run(0.5f);
    game->SavePicture("referral-wrong-code");
    game->Tap("confirmButton");
    Submit("friend" + std::to_string(friends.id));
    ASSERT_TRUE(Opens<Popup_UseReferralCodeReward>());
    game->Run(0.5f);
    game->SavePicture("referral-welcome");
    EXPECT_EQ(Profile().CoinCount(), coins + 100);
    EXPECT_FALSE(Scenes::FindNode("enterReferralCodeButtonObject")->IsActive());
    game->Tap("confirmButton");
    game->Run(0.5f);
    game->SavePicture("referral-center-used");

    game->Screens().GetPopup<Popup_ReferralCenter>()->Back();
    // "advertising" is the player of this game: the sharing tests look for this player's code in
    // the sent text. Ben therefore counts as a friend who came by invitation. The centre is closed
    // meanwhile and learns of him when it opens again.
    server.Player("ben").invitedBy = &server.Player("advertising");
    game->Run(0.5f);
    game->Tap("referralCenterButton");
    ASSERT_TRUE(Opens<Popup_UserProfileNameRegistration>());  // asks for a name once, which he need not give
    game->Screens().CurrentPopup()->Back();
    ASSERT_TRUE(Opens<Popup_ReferralCenter>());
    game->Run(0.5f);
    game->SavePicture("referral-friend-came");
    game->Tap("confirmButton");
    game->Run(0.5f);
    game->SavePicture("referral-prize-waits");
    game->Tap("rewardIconImage");
    ASSERT_TRUE(Opens<Popup_ClaimReward>());
    game->Run(1.5f);
    game->SavePicture("referral-claim");
    EXPECT_EQ(Profile().CoinCount(), coins + 100 + 500);
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 20));
    // The icon still takes taps after the claim. Neither the coins nor the number of claim
    // requests at the server may grow.
    game->Tap("rewardIconImage");
    game->Run(1);
    EXPECT_EQ(Profile().CoinCount(), coins + 100 + 500);
    EXPECT_EQ(server.Asked("POST /token/referral/claim/").size(), 1u);
}

// Built on PlayedGame directly, because ReferralTest would store a server address. The game is
// rebuilt after the store is filled, so that it starts at level 20 with the tutorial still to be
// shown.
TEST_F(PlayedGame, InvitationsAreHiddenWithoutAServer) {
    game.reset();
    store.SetInt("LastUnlockedLevel", 20);
    store.SetInt(TutorialManager::TutorialShowedString(74), 0);
    game = std::make_unique<GameStage>(store);
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(3);
    EXPECT_TRUE(IsInMenu());
    EXPECT_FALSE(Scenes::FindNode("referralCenterButton"));

    // The list of servers arrives while the menu is open. Nothing but the button closes the tutorial.
    URLs urls;
    urls.JWTServer = "http://localhost:1";
    ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls(urls);
    // Runs the menu's tasks again, now with an address known, as the tutorial could start from
    // there. The menu on screen was built without the button, so a tutorial opened here could not
    // be left.
    ServiceLocator::Find<MainMenuTaskChainService>().Execute({}, {});
    game->Run(3);
    EXPECT_FALSE(IsOpen<Popup_Tutorial>()) << "tutorial waits for a menu that has its button";
}

TEST_F(ReferralTest, TutorialLetsThePlayerTapTheButton) {
    ASSERT_TRUE(ComesToTheMenu());
    // Cleared after the first arrival in the menu, so the tutorial starts on the second one, which
    // GoToLastMap brings about.
    store.SetInt(TutorialManager::TutorialShowedString(74), 0);
    Transitions().GoToLastMap<DarkInTransitionEffect>();
    ASSERT_TRUE(game->RunUntil([this] { return LeavesTasks() && IsOpen<Popup_Tutorial>(); }, 5));
    game->Run(0.5f);
    // The tap has to reach the menu button while the tutorial is open, and it both opens the
    // centre and ends the tutorial.
    game->Tap("referralCenterButton");
    EXPECT_TRUE(Opens<Popup_ReferralCenter>());
    EXPECT_FALSE(IsOpen<Popup_Tutorial>());
}

TEST_F(ReferralTest, TutorialWaitsForTheMessageAboutNewFriends) {
    store.SetInt(TutorialManager::TutorialShowedString(75), 0);
    ASSERT_TRUE(ComesToTheMenu());
    // Two friends come while the menu is open, before the centre asks for them, so its message has
    // to count to 2.
    for (const char* name : {"ben", "clara"}) server.Player(name).invitedBy = &server.Player("advertising");
    OpenReferralCenter();
    game->Run(1);
    // Message and tutorial want the screen at the same time. The tutorial gives way until the
    // message is confirmed.
    ASSERT_FALSE(IsOpen<Popup_Tutorial>());
    EXPECT_EQ(Scenes::FindNode("messageText")->Get<Text>()->GetText(), "2 friends have come with your code!");
    game->Tap("confirmButton");
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 2));
}

TEST_F(ReferralTest, InPersianTheFirstPrizeIsOnTheRight) {
    // The language is stored first and the game rebuilt, so the centre is laid out from the start
    // for a language written from right to left.
    store.SetString("CurrentLanguage", "fa");
    Restart();
    OpenReferralCenter();
    game->SavePicture("referral-center-fa");
    const Node& balloons = *Scenes::FindNode("goalBalloons");
    // The first balloon must have a larger x than the fifth, which shows that the row is mirrored.
    EXPECT_GT(balloons.ChildAt(0).Position().x, balloons.ChildAt(4).Position().x);
}

TEST_F(ReferralTest, ReferralCodeIsSharedThroughAnApp) {
    server.Player("ben").invitedBy = &server.Player("advertising");
    store.SetInt("LastUnlockedLevel", 14);
    Restart();
    // Looks the button up anew at each call, so no node from an earlier screen is kept.
    const auto button = [] { return Scenes::FindNode("referralCenterButton"); };
    const auto hasNews = [button] { return button()->FindNode("news")->IsActive(); };
    // The menu must come first, since hasNews reads a child of the button and needs it to exist.
    // IsActive tells a node's own state, so the mark can be on while the button itself is still
    // hidden at level 14.
    ASSERT_TRUE(ComesToTheMenu() && game->RunUntil(hasNews, 20)) << "menu button marks a waiting prize";
    EXPECT_FALSE(button()->IsActive());
    // Reaching level 15 shows the button in the open menu, with no restart or new map.
    Profile().SetLastUnlockedLevel(15);
    EXPECT_TRUE(button()->IsActive());
    OpenReferralCenter();
    EXPECT_FALSE(hasNews());
    game->Tap("shareButton");
    game->Run(0.5f);
    game->SavePicture("share-menu");
    game->Tap("telegramButton");
    ASSERT_EQ(game->device.shared.size(), 1u);
    EXPECT_EQ(game->device.shared.front().appPackage, "org.telegram.messenger");
    EXPECT_THAT(game->device.shared.front().text, HasSubstr(server.Player("advertising").ReferralCode()));
    game->device.shareResult(ShareResult::Shared, "Telegram");
}

TEST_F(ReferralTest, MenuRemindsOfInvitationsAfterSomeDays) {
    store.SetString("CachedUserName", "Nila");
    ASSERT_TRUE(ComesToTheMenu() && game->RunUntil([] { return Referrals().IsInitialized(); }, 20));
    // Days pass in steps, each followed by the expected answer. One day brings nothing, the second
    // a reminder; six days after that are too few, the seventh brings the next one. The wait is
    // thus two days at first and seven after a reminder.
    for (const auto& [days, isReminded] : {std::pair(1, false), {1, true}, {6, false}, {1, true}}) {
        game->clock.Pass(std::chrono::days(days));
        // Letting time pass opens nothing by itself. The map is entered again so that the menu
        // decides anew.
        Transitions().GoToLastMap<EmptyTransitionEffect>();
        game->Run(1);
        ASSERT_EQ(IsOpen<Popup_ReferralCenterReminder>(), isReminded);
        if (!isReminded) continue;
        game->Tap("openButton");
        ASSERT_TRUE(Opens<Popup_ReferralCenter>());
        game->Run(0.5f);
        // The centre is closed so that the next round starts from a bare menu.
        game->Screens().CurrentPopup()->Back();
    }
}

TEST_F(ReferralTest, ANewPlayerIsAskedForAFriendsCodeOnce) {
    // Makes the question new again, starts the game and goes on to the field for the code, where
    // it leaves the popup open.
    const auto sayYes = [this] {
        store.SetInt("IsReferralCodeAsked_TaskKey", 0);
        Restart();
        ASSERT_TRUE(Opens<Popup_ConfirmBox>());
        game->Run(0.5f);
        game->Tap("confirmButton");
        ASSERT_TRUE(Opens<Popup_EnterReferralCode>());
        game->Run(0.5f);
    };
    sayYes();
    Restart();  // the phone has closed the game while he looked up the code in his messages
    ASSERT_TRUE(Opens<Popup_ConfirmBox>());
    sayYes();
    // Closing the field counts as an answer, unlike a game that ends while it is open. The next
    // start therefore goes to the menu without asking.
    game->Screens().CurrentPopup()->Back();
    EXPECT_TRUE(ComesToTheMenu());
    Restart();
    EXPECT_TRUE(ComesToTheMenu());

    // If the server fails at the start, the game does not know yet whether the player has used a code before.
    for (int i = 0; i < 2; ++i) ExpectError("Status: 500");
    // The two failures match the two errors announced above. The first code sent after them ends
    // in a message box and leaves the entry popup open for another try.
    server.Next("GET /token/referral/", {.status = 500, .times = 2});
    sayYes();
    const int coins = Profile().CoinCount();
    Submit("friend" + std::to_string(friends.id));
    ASSERT_TRUE(Opens<Popup_ConfirmBox>());
    game->Run(0.5f);
    game->Tap("confirmButton");
    // An answer without a reward must neither add coins nor leave the player stuck in the popup.
    server.Next("POST /token/referral/use_code/", {.body = "{}"});
    Submit("friend" + std::to_string(friends.id));
    EXPECT_TRUE(game->RunUntil([this] { return IsInMenu(); }, 100)) << "code without a reward still leads to the menu";
    EXPECT_EQ(Profile().CoinCount(), coins);
    Restart();
    EXPECT_TRUE(ComesToTheMenu());
}

TEST_F(ReferralTest, MenuOpensWhenTheQuestionForACodeIsClosed) {
    // The first round closes the question itself, the second the field for the code behind it.
    // Both have to end in the menu.
    for (const bool hasCode : {false, true}) {
        store.SetInt("IsReferralCodeAsked_TaskKey", 0);
        Restart();
        ASSERT_TRUE(Opens<Popup_ConfirmBox>());
        game->Run(0.5f);
        if (hasCode) game->Tap("confirmButton");
        EXPECT_EQ(IsOpen<Popup_EnterReferralCode>(), hasCode);
        game->Screens().ClosePopup(true);
        EXPECT_TRUE(ComesToTheMenu());
    }
}

TEST_F(ReferralTest, SharingBringsLivesAndCoins) {
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(1);
    // Fixed at 1, so the three lives for sharing make exactly 4.
    Profile().SetLifeCount(1);
    game->Tap("lives");
    game->Run(0.5f);
    game->SavePicture("share-lives");
    game->Tap("lifeShareSegmentButtonSceneNode");
    game->Run(0.5f);
    game->SavePicture("share-menu-rewarded");
    ShareByTelegram();
    EXPECT_EQ(Profile().LifeCount(), 4);
    game->SavePicture("share-lives-given");
    game->Tap("confirmButton");
    EXPECT_FALSE(Scenes::FindNode("lifeShareSegmentButtonSceneNode")->IsActive())
        << "sharing for lives is offered once a day";
    game->Tap("closeButton");
    game->Run(0.5f);

    Profile().SetCoinCount(200);
    game->Tap("coins");
    game->Run(2);
    game->Tap("moreButton");
    game->Run(2);
    // Scrolls the packages so that the share offer is in view for the picture and the tap.
    Scenes::FindNode("packagesScroll")->Get<ScrollView>()->SetPosition({1, 1});
    game->Run(0.2f);
    game->SavePicture("share-shop");
    game->Tap("shareButton");
    ShareByTelegram();
    EXPECT_EQ(Profile().CoinCount(), 300);
    // The reward popup has to be gone before closeButton is tapped, or the tap would not reach the
    // shop.
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 20));
    game->SavePicture("share-shop-tomorrow");
    game->Tap("closeButton");
    game->Run(0.5f);
    game->SavePicture("share-shop-offer");
    // Leaving the shop brings an offer with a share button of its own. It pays although the shop's
    // offer was just used: 200, then 300, then 400.
    game->Tap("shareButton");
    ShareByTelegram();
    EXPECT_EQ(Profile().CoinCount(), 400);
}

TEST_F(ReferralTest, CopiedInvitationIsRewardedWhereThereIsNoShareSheet) {
    // With no share sheet the text goes to the clipboard and no app reports back, so copying
    // already earns the lives.
    game->device.hasShareSheet = false;
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(1);
    Profile().SetLifeCount(1);
    game->Tap("lives");
    game->Run(0.5f);
    game->Tap("lifeShareSegmentButtonSceneNode");
    game->Run(0.5f);
    game->Tap("telegramButton");
    game->Run(0.5f);
    EXPECT_THAT(game->device.clipboard, HasSubstr(server.Player("advertising").ReferralCode()));
    game->SavePicture("share-copied");
    game->Tap("confirmButton");
    EXPECT_EQ(Profile().LifeCount(), 4);
}

TEST_F(ReferralTest, SharingAWinBringsCoins) {
    StartLevel();
    EventManager& events = ServiceLocator::Find<EventManager>();
    // The losses are only announced as events, without playing them. A win after three of them
    // brings the offer of a fixed 100 coins.
    for (int loss = 0; loss < 3; ++loss) events.Propagate(LevelEndedEvent(LevelResult::Lose));
    Win();
    ASSERT_TRUE(IsOpen<Popup_EndGameActiveShareSegment>());
    game->SavePicture("share-win");
    int before = Profile().CoinCount();
    game->Tap("shareWinButton");
    ShareByTelegram();
    EXPECT_EQ(Profile().CoinCount(), before + 100);
    EXPECT_FALSE(IsOpen<Popup_EndGameActiveShareSegment>());
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 20));
    game->Run(1);
    game->SavePicture("share-win-given");
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheMenu(20));

    StartLevel();
    // After three announced wins the same win brings the other offer, which pays its score a
    // second time.
    for (int win = 0; win < 3; ++win) events.Propagate(LevelEndedEvent(LevelResult::Win));
    Win();
    EXPECT_FALSE(IsOpen<Popup_EndGameActiveShareSegment>());
    // Read after the win has opened, so the difference is what sharing adds.
    before = Profile().CoinCount();
    const int score = game->Screens().GetPopup<Popup_Win>()->Score();
    game->SavePicture("share-win-double");
    game->Tap("catShareSegmentHolder");
    ShareByTelegram();
    game->SavePicture("share-win-doubled");
    // With a score of 0 the next check would pass even if sharing paid nothing.
    EXPECT_GT(score, 0);
    EXPECT_EQ(Profile().CoinCount(), before + score);
    EXPECT_FALSE(Scenes::FindNode("catShareSegmentHolder")->IsActive());
    game->Tap("confirmButton");
    game->Run(0.5f);
    game->Tap("continueButton");
    game->Run(1.5f);
    game->SavePicture("share-win-doubled-flies");
}

}  // namespace
