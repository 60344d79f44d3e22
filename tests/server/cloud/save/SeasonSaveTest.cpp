#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "server/cloud/save/ICloudDataHandler.h"
#include "tests/liveops/events/SeasonPassStage.h"

namespace {

using SeasonPass::SeasonPassEventController;

SeasonPassEventController& Begin(SeasonPassStage& stage) {
    stage.Answer(EventLifeTimeStage::Activated, Season);
    stage.OpenMainMenu();
    return *stage.liveOps.Find<SeasonPassEventController>();
}

// The phone is lost right after a ticket was paid for whose steps are not passed yet.
TEST(SeasonSaveTest, AnotherPhoneHasTheBadgesTheTicketAndWhatItStillOwes) {
    CloudDataHandlers handlers;
    AddCollectionDataHandlers(handlers);
    const ICloudDataHandler& seasons = *handlers.front();
    JsonCloudDataStorage saved;
    MemoryStore lost, found;
    {
        SeasonPassStage stage(lost);
        SeasonPassEventController& season = Begin(stage);
        season.badges.IncreaseEarnedBadgesCount(12);
        season.steps.GetSteps().front().FreeRewardBundle.MarkAsClaimed();
        season.stored.isGoldenTicketPurchased.Set(true);
        season.stored.owedSteps.Set(1);
        seasons.CollectData(saved);
    }
    SeasonPassStage stage(found);
    seasons.SpreadData(saved);
    const SeasonPassEventController& season = Begin(stage);
    EXPECT_TRUE(season.IsGoldenTicketPurchased());
    EXPECT_TRUE(season.steps.GetSteps().front().FreeRewardBundle.IsClaimed());
    EXPECT_EQ(season.steps.GetLastPassedStepIndex(), 1) << "One of them was bought";
}

}  // namespace
