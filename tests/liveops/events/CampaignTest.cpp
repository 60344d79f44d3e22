/*
 * Plays a campaign event in a simulated game and checks its rewards, its popup, its level
 * condition and the links and asset paths it accepts. CampaignNews writes the server's answer as
 * JSON, and CampaignStage starts a game that receives it and opens the main menu. The tests then
 * tap buttons and compare coins, opened links and stored counters. Each store belongs to the test
 * and outlives the stage, so a second stage over the same store acts as a restart of the game.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <set>

#include "analytics/AnalyticsManager.h"
#include "liveops/events/campaign/CampaignEventController.h"
#include "liveops/events/campaign/Popup_Campaign.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

using namespace Campaign;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Doubled braces come out of fmt as single ones, and the three plain pairs take link, look and
// eachStart in that order. A bool prints as true or false, which is valid JSON. The ids 9 and r1
// return in the stored key Campaign_9_r1_Attempts_To_Open_Link, so they must change together.
std::string CampaignNews(std::string_view link = "https://zoror.example", std::string_view look = "liveops/campaign",
                         bool eachStart = false) {
    return fmt::format(
        R"({{"id": "9", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
             "clientEventType": "Zoror3.LiveOps.Campaign.Data.CampaignEventMetaData",
             "eventRootType": "Zoror3.LiveOps.Campaign.Game.CampaignEventRoot", "minLevelRequired": 5,
             "maxAttemptsToEarnReward": 2, "reward": {{"reward": "CoinReward", "count": 100}},
             "title": {{"localizedStrings": [{{"languageCode": "en", "value": "News of the town"}},
                                             {{"languageCode": "fa", "value": "خبرهای شهر"}}]}},
             "description": {{"localizedStrings": [
                 {{"languageCode": "en", "value": "See what we are building next! It brings you 100 coins."}},
                 {{"languageCode": "fa", "value": "بیا ببین بعدش چه می‌سازیم! ۱۰۰ سکه هم می‌گیری."}}]}},
             "link": "{}", "configurationMasterPath": "{}", "shouldOpenPopupInEachSession": {}}})",
        link, look, eachStart);
}

struct CampaignStage : LiveOpsStage {
    // A start of the game while the server lists this campaign.
    explicit CampaignStage(KeyValueStore& owned, const std::string& campaign = CampaignNews(), int level = 5,
                           Show show = Show::Nothing)
        : LiveOpsStage(owned, show) {
        (*player)->profiler.SetLastUnlockedLevel(level);
        // The level is set before this answer arrives, so minLevelRequired is compared with it: 5
        // starts the campaign, 4 does not.
        Answer(Activated, campaign);
        OpenMainMenu();
    }
    bool IsShown() { return bool(manager->GetPopup<Popup_Campaign>()); }
    bool IsRunning() { return bool(liveOps.Find<CampaignEventController>()); }
    int Coins() { return (*player)->profiler.CoinCount(); }
};

TEST(CampaignTest, PaysForTheFirstVisitsOnly) {
    MemoryStore store;
    CampaignStage stage(store);
    const int coins = stage.Coins();
    // With two paid attempts of 100 coins, the three visits leave 100, 200 and again 200 coins
    // more, though the link opens each time.
    for (int visits = 1; visits <= 3; ++visits) {
        stage.Tap("openButton");
        EXPECT_THAT(stage.device.openedLinks, SizeIs(visits));
        EXPECT_EQ(stage.Coins(), coins + 100 * std::min(visits, 2));
        if (visits <= 2) stage.TakeRewards();
        EXPECT_TRUE(stage.IsShown());
    }
}

// The game may be killed at any write, but no visit may be paid twice.
TEST(CampaignTest, VisitAndRewardAreStoredTogether) {
    MemoryStore owned;
    // This first start also uses up the popup's opening by itself, so the later starts reach it
    // through campaignButton.
    const int coins = CampaignStage(owned).Coins();
    std::set<int> possible;
    for (int writes = 0; writes < 8; ++writes) {
        DyingStore dying(owned, writes);
        {
            CampaignStage stage(dying);
            stage.Tap("campaignButton");
            stage.Run(0.5f);
            stage.Tap("openButton");
        }
        // The stage is gone by now, so only what reached the disk counts. Coins that were never
        // written fall back to the starting sum, which matches 0 visits.
        const int visits = dying.disk.GetInt("Campaign_9_r1_Attempts_To_Open_Link");
        EXPECT_EQ(dying.disk.GetInt("CoinCount", coins), coins + 100 * visits) << "game killed at write " << writes;
        possible.insert(visits);
    }
    // Both results must occur. A lone 0 would mean that eight rounds never get as far as the
    // payment.
    EXPECT_THAT(possible, ElementsAre(0, 1));
}

TEST(CampaignTest, PopupOpensByItselfOnceOrAtEachStart) {
    for (const bool eachStart : {false, true}) {
        const std::string campaign = CampaignNews("https://zoror.example", "liveops/campaign", eachStart);
        MemoryStore store;
        for (int starts = 0; starts < 2; ++starts) {
            CampaignStage stage(store, campaign);
            // Without eachStart the two starts give shown, then not shown; with it, shown both
            // times.
            EXPECT_EQ(stage.IsShown(), eachStart || starts == 0);
            stage.OpenMainMenu();
            EXPECT_FALSE(stage.IsShown());
        }
    }
}

// The game joins the campaign one level before the player can see it.
TEST(CampaignTest, StartsWhenPlayerReachesTheMinimumLevel) {
    MemoryStore store;
    std::vector<std::string> heard;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "Campaign:"));
    CampaignStage stage(store, CampaignNews(), 4);
    AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
    EXPECT_FALSE(stage.IsRunning());
    EXPECT_THAT(heard, IsEmpty());
    (*stage.player)->profiler.SetLastUnlockedLevel(5);
    // The new level takes effect when the main menu opens again, with no second answer from the
    // server.
    stage.OpenMainMenu();
    EXPECT_TRUE(stage.IsShown());
    stage.Tap("openButton");
    EXPECT_THAT(heard, ElementsAre("Campaign:EventActivation", "Campaign:Click"));
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

// A link may lead to an app in a store as well as to a web page.
TEST(CampaignTest, RejectsUnsafeLinksAndForeignAssetPaths) {
    // The first pair fixes the element type, so the others can be written as bare braces.
    for (const auto& [link, leadsOut] :
         {std::pair("", false), {"file:///etc/passwd", false}, {"zoror.example", false}, {"market://details", true}}) {
        MemoryStore store;
        CampaignStage stage(store, CampaignNews(link));
        stage.Tap("openButton");
        EXPECT_THAT(stage.device.openedLinks, SizeIs(leadsOut)) << link;
        // The bool serves as a count: a refused link gives 0 opened links and 0 attempts, so it
        // uses up no paid visit.
        EXPECT_EQ(store.GetInt("Campaign_9_r1_Attempts_To_Open_Link"), leadsOut);
    }
    // The third path only shares its beginning with the right folder, and the last one starts
    // inside it but climbs out through "..", so comparing prefixes would not be enough.
    for (const char* look : {"", "configurations", "liveops/campaigns", "liveops/campaign/../journeyoffer"}) {
        MemoryStore store;
        // The error must be announced first, because the campaign is read while the stage is being
        // constructed.
        ExpectError("does not lie in liveops/campaign");
        EXPECT_FALSE(CampaignStage(store, CampaignNews("https://zoror.example", look)).IsRunning());
    }
}

TEST(CampaignPictures, SavesPictures) {
    MemoryStore store;
    CampaignStage stage(store, CampaignNews(), 20, Stage::Show::Pictures);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        stage.OpenMainMenu();
        stage.Tap("campaignButton");
        stage.Run(0.5f);
        stage.SavePicture(fmt::format("campaign-{}", language));
    }
}

}  // namespace
