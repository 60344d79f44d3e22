/*
 * Tests that season pass progress survives a lost phone, a late payment and a change of player. A
 * stage plays the game on a MemoryStore, Begin starts the season there, and the first cloud
 * handler writes progress into a save with CollectData and back onto a phone with SpreadData. The
 * stores outlive the stages, so a second stage on the same store acts as a restart. Results are
 * checked on a stage whose season was begun after SpreadData.
 */
#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyRewardBundlePresentation.h"
#include "server/cloud/save/PaidGoods.h"
#include "tests/liveops/events/SeasonPassStage.h"

namespace {

using namespace SeasonPass;

// The season is answered before the menu opens and looked up last, because the result of Find is
// dereferenced at once. Use the reference only while the stage lives.
SeasonPassEventController& Begin(SeasonPassStage& stage) {
    stage.Answer(EventLifeTimeStage::Activated, Season);
    stage.OpenMainMenu();
    return *stage.liveOps.Find<SeasonPassEventController>();
}

// The phone is lost right after the player has paid for a ticket, before he has got the steps that come with it.
TEST(SeasonSaveTest, RestoresBadgesTicketAndOwedSteps) {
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
        // Setting the two stored values by hand freezes the moment between payment and delivery:
        // ticket bought, one step still due.
        season.stored.isGoldenTicketPurchased.Set(true);
        season.stored.owedSteps.Set(1);
        seasons.CollectData(saved);
    }
    SeasonPassStage stage(found);
    // Spread before Begin, so that the season starts from the restored values and can hand out the
    // owed step.
    seasons.SpreadData(saved);
    const SeasonPassEventController& season = Begin(stage);
    EXPECT_TRUE(season.IsGoldenTicketPurchased());
    EXPECT_TRUE(season.steps.GetSteps().front().FreeRewardBundle.IsClaimed());
    EXPECT_EQ(season.steps.GetLastPassedStepIndex(), 1) << "step bought with the ticket is given";
}

// The save of this player is older than the purchases, that of another player is even older than the season.
TEST(SeasonSaveTest, PaidTicketAndBadgesAreAddedToASaveThatLacksThem) {
    CloudDataHandlers handlers;
    AddCollectionDataHandlers(handlers);
    handlers.resize(1);
    for (const char* player : {"anna", "ben"}) {
        MemoryStore phone;
        {
            SeasonPassStage stage(phone);
            Provided<PaidGoods> goods(handlers);
            stage.userProfile.SetGlobalUserID("anna");
            SeasonPassEventController& season = Begin(stage);
            season.badges.IncreaseEarnedBadgesCount(12);
            JsonCloudDataStorage saved, complete;
            // Taken before the purchases, so Anna's save holds only the 12 earned badges. Ben's
            // gets nothing but the player id.
            if (*player == 'a') handlers.front()->CollectData(saved);
            saved.SetString("playerId", player);
            season.ticket.PurchaseSimpleGoldenTicket("", {});
            stage.market.Pay("ticket");
            // Badges added inside Keep count as paid and go into the save; the 12 earned outside
            // it do not.
            goods->Keep([&] { season.badges.IncreaseEarnedBadgesCount(3); });
            complete.DeserializeData(goods->AddTo(saved.SerializeData()));
            stage.userProfile.SetGlobalUserID(player);
            handlers.front()->SpreadData(complete);
        }
        SeasonPassStage stage(phone);
        SeasonPassEventController& season = Begin(stage);
        EXPECT_TRUE(season.IsGoldenTicketPurchased()) << player;
        // Anna has 12 saved plus 3 paid, which makes 15. Ben's save has no badges, so he ends with
        // the 3 paid ones, although the phone held 15 before the spread.
        EXPECT_EQ(season.badges.EarnedBadgesCount(), *player == 'a' ? 15 : 3) << player;
    }
}

// The restored save is older than the season.
TEST(SeasonSaveTest, TicketPaidAfterARestoreIsKeptAfterTheRestart) {
    CloudDataHandlers handlers;
    AddCollectionDataHandlers(handlers);
    MemoryStore phone;
    {
        SeasonPassStage stage(phone);
        stage.userProfile.SetGlobalUserID("anna");
        SeasonPassEventController& season = Begin(stage);
        season.ticket.PurchaseSimpleGoldenTicket("", {});
        stage.userProfile.SetGlobalUserID("ben");
        // The empty save arrives between the start of the purchase and its payment, so the ticket
        // is paid for after the player has changed.
        handlers.front()->SpreadData({});
        stage.market.Pay("ticket");
    }
    SeasonPassStage stage(phone);
    EXPECT_TRUE(Begin(stage).IsGoldenTicketPurchased());
}

// Another player has come further in the season on this phone.
TEST(SeasonSaveTest, LobbyShowsTheRestoredPlayersProgress) {
    CloudDataHandlers handlers;
    AddCollectionDataHandlers(handlers);
    JsonCloudDataStorage saved;
    MemoryStore own, found;
    for (MemoryStore* phone : {&own, &found})  // he has seen the tutorials
        for (const std::string& seen :
             {TutorialManager::TutorialShowedString(110), std::string("SeasonPass_5_r1_Is_Intro_Shown"),
              std::string("SeasonPassIS_SEASON_PASS_TUTORIAL_RESETED")})
            phone->SetInt(seen, 1);
    const auto play = [](SeasonPassStage& stage, int badges) {
        Begin(stage).badges.IncreaseEarnedBadgesCount(badges);
        stage.Tap("seasonPassButton");
        stage.Run(20);
    };
    {
        SeasonPassStage stage(own);
        play(stage, 12);
        handlers.front()->CollectData(saved);
    }
    {
        SeasonPassStage stage(found);
        play(stage, 40);
        // Set to true so that the last check means something: a flag left over from this player
        // would still be true after the restore.
        stage.liveOps.Find<SeasonPassEventController>()->stored.areStatisticsSent.Set(true);
    }
    SeasonPassStage stage(found);
    handlers.front()->SpreadData(saved);
    const SeasonPassEventController& season = Begin(stage);
    // This phone was played to 40 badges and the save holds 12, so progress left over from the
    // other player would show up here as a later step.
    EXPECT_EQ(SeasonPassBadgeCountUtility::GetPresentationProgressDefinition(season.steps, season.stored).StepIndex, 1);
    stage.Tap("seasonPassButton");
    stage.Run(1);
    int claimable = 0;
    for (const auto& reward : Scenes::Current().FindAll<SeasonPassLobbyRewardBundlePresentation>())
        claimable += reward->GetNode().FindNode("claimButton")->IsActive();
    EXPECT_EQ(claimable, 1);
    EXPECT_FALSE(season.stored.areStatisticsSent.Get()) << "server is not yet told of the restored player's rewards";
}

}  // namespace
