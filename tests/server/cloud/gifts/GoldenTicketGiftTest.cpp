/*
 * Takes gift codes with a golden ticket through the real client services, a test server and a
 * season pass stage. The fixture connects these by hand: addresses go into the store,
 * configurations are registered, and only then are the services and the gift controller built.
 * Using a code changes the player's state as soon as the answer is in, while showing the gift is a
 * separate, later step. The test follows one player before, during and after getting the ticket.
 */
#include <gtest/gtest.h>

#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"
#include "runtime/network/Web.h"
#include "server/client/ServerServices.h"
#include "server/cloud/RunningSeason.h"
#include "server/cloud/gifts/Popup_GiftCode.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/server/GameServer.h"

namespace {

// A player whose server has gift codes that include the golden ticket.
struct GoldenTicketGiftTest : testing::Test {
    GoldenTicketGiftTest() {
        const std::string rewards = R"([{"name": "coin", "value": 5}, {"name": "seasonPassBadge", "value": 50}])";
        // A player can use a code only once, so each of the three uses in the test needs its own.
        for (const char* code : {"EARLY", "GOLD", "MORE"})
            server.giftCodes.push_back({.code = code, .rewards = rewards, .goldenTicket = true});
        // The services prefer saved addresses to built-in ones, so saving the test server's list
        // first leads their requests there.
        store.SetString("GAME_SERVER_URLS", server.AddressList());
        ServiceLocator::Register(web);
        for (const std::string name : {"URLRepository", "ServerConnectionFactory", "UserCohortCommunicationFactory",
                                       "UserCohortAssignmentManager"}) {
            configurations.push_back(Load<AuthoredConfiguration>("configurations/" + name));
            configurations.back()->RegisterSelf(stage.configurations);
        }
        // The services are built only now because they depend on the stored addresses and the
        // registered configurations; the optional makes this delay possible.
        lines.emplace();
        lines->userProfile->Init({});
        controller.emplace();
    }
    std::shared_ptr<const GiftCodeData> Use(const char* code) {
        std::shared_ptr<const GiftCodeData> taken;
        (*controller)->RequestVerifyGiftCode(code, {stage.shop, [&taken](const auto& gift) { taken = gift; }}, {});
        // Server, web client and stage each need a turn per frame for an answer to get through.
        // After 3000 frames without one, the result is null.
        for (int frame = 0; frame < 3000 && !taken; ++frame) {
            server.Poll();
            web.Poll();
            stage.Step();
        }
        return taken;
    }

    // Members are destroyed in reverse order, so the store, which the stage refers to, comes
    // before it, and the controller and services go first.
    MemoryStore store;
    GameServer server;
    SeasonPassStage stage{store};
    DeviceService<Web> web;
    std::vector<std::unique_ptr<AuthoredConfiguration>> configurations;
    std::optional<ServerServices> lines;
    std::optional<Provided<GiftCodeController>> controller;
};

TEST_F(GoldenTicketGiftTest, GivesTheTicketAndCelebratesItBeforeTheRewards) {
    EXPECT_FALSE(Use("early")->hasGoldenTicket) << "gift has no golden ticket without a running season";
    EXPECT_TRUE(RunningSeason::ForCloudSave().empty());
    // From here on a season is running, so there is a ticket to give and there are badges to save.
    stage.Answer(EventLifeTimeStage::Activated, Season);
    stage.OpenMainMenu();
    EXPECT_EQ(RunningSeason::ForCloudSave().at(0).key, "SeasonPass_5_r1_EARNED_BADGES_COUNT");

    const auto gift = Use("gold");
    // The ticket and the badges are already the player's although nothing has been shown, so
    // closing the game now would not lose them.
    EXPECT_FALSE(RunningSeason::LacksGoldenTicket()) << "player owns the golden ticket before it is shown";
    EXPECT_EQ(RunningSeason::ForCloudSave().at(0).number, 50)
        << "gift gives more badges than can be earned without the ticket";
    Provided<GiftCodePresentation> presentation;
    presentation->Show(gift, {});
    stage.Run(0.5f);
    const auto celebration = stage.manager->GetPopup<SeasonPass::Popup_SeasonPassGoldenTicketShop>();
    ASSERT_TRUE(celebration);
    // The two popups come one after the other: the rewards wait until the celebration is closed.
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ClaimReward>());
    celebration->Close();
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
    // The server still offers a ticket with this code, but the client clears the flag for a player
    // who owns one, so there is no second celebration.
    EXPECT_FALSE(Use("more")->hasGoldenTicket) << "player gets no second golden ticket";
}

}  // namespace
