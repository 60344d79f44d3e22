#include <gmock/gmock.h>

#include "server/client/BrisquelServerCommunicationService.h"
#include "server/profile/Popup_UserProfileNameRegistration.h"
#include "social/ReferralCenter.h"
#include "social/view/referral/Popup_EnterReferralCode.h"
#include "social/view/referral/Popup_ReferralCenter.h"
#include "social/view/referral/Popup_ShareMenu.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using testing::HasSubstr;

struct ReferralTest : PlayedGame {
    ReferralTest() {
        store.SetInt("LastUnlockedLevel", 20);
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().baseURI =
            server.Url("/token/");
        polling = game->GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
        friends.name = "Anna <b>";
    }
    template <class Popup>
    bool Opens() {
        return game->RunUntil([this] { return IsOpen<Popup>() && !IsOpen<Popup_WaitBox>(); }, 100);
    }
    void OpenReferralCenter() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
        game->Tap("referralCenterButton");
        ASSERT_TRUE(Opens<Popup_ReferralCenter>());
        game->Run(0.5f);
    }

    GameServer server;
    Connection polling;
    gameserver::Player& friends = server.Player("anna");
};

TEST_F(ReferralTest, AFriendsCodeWelcomesOnceAndInvitedFriendsBringPrizes) {
    OpenReferralCenter();
    game->SavePicture("referral-center");
    const int coins = Profile().CoinCount();
    game->Tap("enterReferralCodeButtonObject");
    game->Run(0.5f);
    EXPECT_FALSE(Scenes::FindNode("submitButton")->Get<Control>()->IsInteractable());
    Scenes::FindNode("inputField")->Get<InputField>()->SetText("friend" + std::to_string(friends.id));
    game->SavePicture("referral-enter-code");
    game->Tap("submitButton");
    ASSERT_TRUE(Opens<Popup_UseReferralCodeReward>());
    game->Run(0.5f);
    game->SavePicture("referral-welcome");
    EXPECT_EQ(Profile().CoinCount(), coins + 100);
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_FALSE(Scenes::FindNode("enterReferralCodeButtonObject")->IsActive());

    game->Screens().GetPopup<Popup_ReferralCenter>()->Back();
    server.Player("ben").invitedBy = &server.Player("advertising");
    game->Run(0.5f);
    game->Tap("referralCenterButton");
    ASSERT_TRUE(Opens<Popup_UserProfileNameRegistration>());  // asked once, and may be left open
    game->Screens().CurrentPopup()->Back();
    ASSERT_TRUE(Opens<Popup_ReferralCenter>());
    game->Run(0.5f);
    game->Tap("confirmButton");  // a friend has come
    game->Run(0.5f);
    game->Tap("rewardIconImage");
    ASSERT_TRUE(Opens<Popup_ClaimReward>());
    EXPECT_EQ(Profile().CoinCount(), coins + 100 + 500);
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 20));
    game->Tap("rewardIconImage");
    game->Run(1);
    EXPECT_EQ(Profile().CoinCount(), coins + 100 + 500);
    EXPECT_EQ(server.Asked("POST /token/referral/claim/").size(), 1u);
}

TEST_F(ReferralTest, TheCodeIsSharedByAnApp) {
    OpenReferralCenter();
    game->Tap("shareButton");
    game->Run(0.5f);
    game->SavePicture("share-menu");
    game->Tap("telegramButton");
    ASSERT_EQ(game->device.shared.size(), 1u);
    EXPECT_EQ(game->device.shared.front().appPackage, "org.telegram.messenger");
    EXPECT_THAT(game->device.shared.front().text, HasSubstr(server.Player("advertising").ReferralCode()));
    game->device.shareResult(ShareResult::Shared, "Telegram");
}

}  // namespace
