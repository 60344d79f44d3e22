#include "economy/Rewards.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"
#include "server/cloud/RunningSeason.h"
#include "server/cloud/gifts/Popup_GiftCode.h"
#include "tests/liveops/events/SeasonPassStage.h"

TEST(GoldenTicketGiftTest, IsCelebratedBeforeTheRewardsUnlessThePlayerHasOne) {
    MemoryStore store;
    SeasonPassStage stage(store);
    Provided<GiftCodePresentation> presentation;
    const auto gift = std::make_shared<GiftCodeData>();
    gift->rewards.push_back(std::make_unique<CoinReward>(5));
    gift->shouldMarkGoldenTicketAsPurchased = true;
    EXPECT_TRUE(RunningSeason::ForCloudSave().empty());
    presentation->Show(gift, {});
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>()) << "No season runs";

    stage.Answer(EventLifeTimeStage::Activated, Season);
    stage.OpenMainMenu();
    EXPECT_EQ(RunningSeason::ForCloudSave().at(0).key, "SeasonPass_5_r1_EARNED_BADGES_COUNT");
    presentation->Show(gift, {});
    stage.Run(0.5f);
    const auto celebration = stage.manager->GetPopup<SeasonPass::Popup_SeasonPassGoldenTicketShop>();
    ASSERT_TRUE(celebration);
    EXPECT_FALSE(RunningSeason::LacksGoldenTicket() || stage.manager->GetPopup<Popup_ClaimReward>());
    celebration->Close();
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
}
