#include <gmock/gmock.h>

#include "ads/view/house/ProductPlacementServices.h"
#include "analytics/AnalyticsManager.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DynamicConfigurer.h"
#include "kit/Text.h"
#include "map/story/TaskManager.h"
#include "runtime/interface/ScrollView.h"
#include "server/ServerConfigManager.h"
#include "tests/support/FullDisk.h"
#include "tests/support/OwnFolder.h"
#include "tests/support/ads/TestNetwork.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

// A game with adverts of its own maker.
struct HouseAdvertsTest : PlayedGame {
    HouseAdvertsTest() {
        game->device.cacheFolder = folder.Path();
        NameTestNetworks();
        ServiceLocator::Find<ServerConfigManager>().Take(
            R"({"config": {"productPlacement": {"enabled": true,
                "providers": [{"provider": "Zoror3.ProductPlacement.Adapters.Fennic.FennicProductPlacementProvider", "priority": 1}],
                "splash": {"enabled": true, "maximumDisplays": 1, "revision": "spring"}, "banner": {"enabled": true},
                "popup": {"enabled": true}, "interstitialAudio": {"enabled": true}},
                "advertisementPlayersDataContainer_V3": {"adPlayers": [{"playerType": "Test.Good", "isEnable": true}]}}})");
        settings.AddConfigAction(
            {settings, [this](FennicSettings& fennic) { fennic = {server.Url("/adverts/"), server.Url("/ip")}; }});
        settings.RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
        polling = game->GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
    }
    void BeginAdverts() {
        adverts.emplace();
        ServiceLocator::Replace<ProductPlacementServices>(*adverts);
    }
    bool AdvertsCome() {
        return game->RunUntil([this] { return adverts->service->IsReady(); }, 20);
    }
    static void OpenMenu() { ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>(); }
    bool PopupOpens() {
        return game->RunUntil([this] { return LeavesTasks() && IsOpen<Popup_ProductPlacement>(); }, 5);
    }

    const OwnFolder folder{"adverts"};
    GameServer server;
    DynamicConfigurer<FennicSettings> settings;
    Connection polling;
    std::optional<ProductPlacementServices> adverts;
};

TEST_F(HouseAdvertsTest, APopupOpensOnceAndIsReported) {
    server.AddCreative({.type = "Popup", .config = R"({"PopUpPageTitle": "Tea?", "PopUpPageClickButtonText": "Look",
        "PopUpPageDescription": "Bake, pour tea, and find out what the cat is hiding behind the oven."})"});
    server.Next("GET /ip", {.body = "<html>Caf\xE9: please log in"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    OpenMenu();
    ASSERT_TRUE(PopupOpens());
    game->Run(0.6f);
    game->SavePicture("house-advert-popup");
    game->Tap("creativeButton");
    game->Run(0.3f);
    ASSERT_EQ(server.engagements.size(), 2u);
    EXPECT_THAT(server.engagements[0], HasSubstr(R"("engagement_type":"IMP")"));
    EXPECT_THAT(server.engagements[1], HasSubstr(R"("engagement_type":"CLK")"));
    EXPECT_THAT(server.engagements[1], HasSubstr(R"("user_ip":"")"))
        << "login page of a hotel's network is not sent as an address";
    game->Tap("closeButton");
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    OpenMenu();
    game->Run(1);
    EXPECT_FALSE(IsOpen<Popup_ProductPlacement>()) << "popup does not open a second time";
}

TEST_F(HouseAdvertsTest, PopupWithoutTextOpensItsLink) {
    server.AddCreative({.type = "Popup", .clickUrl = "HTTPS://example.org/", .config = R"({"order": 3})"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    OpenMenu();
    ASSERT_TRUE(PopupOpens());
    game->Run(0.6f);
    EXPECT_FALSE(game->Screens().CurrentPopup()->GetNode().FindNode("title")->IsActive())
        << "popup without a title has no ribbon";
    game->Tap("creativeImage");
    EXPECT_THAT(game->device.openedLinks, ElementsAre("HTTPS://example.org/"));
}

TEST_F(HouseAdvertsTest, AdvertThatLeadsNowhereCannotBeTapped) {
    for (const char* type : {"Popup", "Banner"}) server.AddCreative({.type = type, .clickUrl = "soon"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    OpenMenu();
    ASSERT_TRUE(PopupOpens());
    ASSERT_TRUE(game->Screens().OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>()));
    for (const char* picture : {"creativeImage", "tasksBanner"})
        EXPECT_FALSE(Scenes::FindNode(picture)->Get<Button>()->IsInteractable()) << picture;
}

TEST_F(HouseAdvertsTest, BannerIsReportedAfterScrollingToIt) {
    std::vector<std::string> notes;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(notes, "ProductPlacement:"));
    server.AddCreative({.type = "Banner"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    for (int task = 1; task <= 12; ++task) store.SetInt(TaskManager::GetTaskDoneString(task), 1);
    ServiceLocator::Find<TaskManager>().UpdateCurrentTasksList();  // only the edge of the banner is visible in the list
    ASSERT_TRUE(game->Screens().OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>()));
    game->Run(0.5f);
    EXPECT_EQ(server.engagements.size(), 0u);
    Scenes::FindNode("tasksScroll")->Get<ScrollView>()->SetPosition({0, 0});
    game->Run(0.5f);
    ASSERT_EQ(server.engagements.size(), 1u);
    EXPECT_THAT(server.engagements[0], HasSubstr(R"("user_ip":"127.0.0.1")"));
    EXPECT_THAT(notes, ElementsAre("ProductPlacement:RequestStarted:Banner:TasksTabBanner",
                                   "ProductPlacement:RequestFinished:Banner:Success:TasksTabBanner"));
}

TEST_F(HouseAdvertsTest, MissingBannerIsReportedAfterScrollingToItsPlace) {
    std::vector<std::string> notes;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(notes, "ProductPlacement:"));
    BeginAdverts();
    ASSERT_TRUE(ComesToTheMenu());
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(game->Screens().OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>()));
    Scenes::FindNode("tasksScroll")->SetHeight(100);  // less than the list needs
    game->Run(0.5f);
    EXPECT_THAT(notes, ElementsAre());
    Scenes::FindNode("tasksScroll")->Get<ScrollView>()->SetPosition({0, 0});
    game->Run(0.5f);
    EXPECT_THAT(notes, ElementsAre("ProductPlacement:RequestStarted:Banner:TasksTabBanner",
                                   "ProductPlacement:RequestFinished:Banner:NoInventory:TasksTabBanner"));
}

TEST_F(HouseAdvertsTest, CampaignAmongTheTasksLeadsToAPageOrIntoAStore) {
    std::vector<std::string> notes;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(notes, "Campaign_Task:"));
    auto& campaign = Scenes::Root().AddChild("campaign").AddScript<TaskPopupProductPlacementButtonPresenter>();
    for (const char* link : {"", "https://example.org/", "market://details?id=x"}) {
        ASSERT_TRUE(FromJson(fmt::format(R"({{"webLink": "{}"}})", link), campaign));
        campaign.OnClick();
    }
    EXPECT_THAT(game->device.openedLinks, ElementsAre("https://example.org/", "market://details?id=x"));
    EXPECT_THAT(notes, ElementsAre("Campaign_Task:Clicked", "Campaign_Task:Clicked"));
}

TEST_F(HouseAdvertsTest, MenuButtonAppearsOnceTheAdvertsAreLoaded) {
    server.Next("POST /adverts/ad/show-ads", {.status = 500});  // so the adverts come a second after the menu
    server.AddCreative({.type = "Popup"});
    server.AddCreative({.type = "PopupButton"});
    BeginAdverts();
    adverts->popUp.RegisterMainMenuButton();
    ASSERT_TRUE(ComesToTheMenu());
    OpenMenu();
    ASSERT_TRUE(game->RunUntil([] { return bool(Scenes::FindNode("sponsoredButton")); }, 5));
    EXPECT_FALSE(Scenes::FindNode("sponsoredButton")->IsActiveInTree());
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    EXPECT_EQ(server.engagements.size(), 1u);
    game->Tap("sponsoredButton");
    EXPECT_TRUE(IsOpen<Popup_ProductPlacement>());
}

// The first start downloads the picture, the second shows it, and the server is told once.
TEST_F(HouseAdvertsTest, ASplashIsShownAtTheNextStartAndReportedOnce) {
    server.AddCreative({.type = "Splash"});
    BeginAdverts();
    EXPECT_EQ(adverts->splash.TryRequestSplash(), "");
    ASSERT_TRUE(AdvertsCome());
    for (const bool isAllowed : {true, false}) {
        BeginAdverts();
        EXPECT_EQ(!adverts->splash.TryRequestSplash().empty(), isAllowed);
        adverts->splash.RecordSplashDisplay();
        ASSERT_TRUE(AdvertsCome());
        game->Run(0.2f);
        EXPECT_EQ(server.engagements.size(), 1u);
    }
}

TEST_F(HouseAdvertsTest, DownloadedSplashStaysWhenTheDiskIsFull) {
    server.AddCreative({.type = "Splash"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    BeginAdverts();
    {
        const FullDisk full;
        ASSERT_TRUE(AdvertsCome());
    }
    BeginAdverts();
    EXPECT_NE(adverts->splash.TryRequestSplash(), "");
}

TEST_F(HouseAdvertsTest, SoundGetsOneAttemptAndPlaysOnlyInTheMenu) {
    server.AddCreative({.type = "InterstitialSound"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    const auto request = [] {
        DevOptions::Run("Product Placement", "Request Audio (attempt consumed even if skipped/failed)");
        return bool(Scenes::FindNode("SponsoredSound"));
    };
    ASSERT_TRUE(ComesToTheMenu());
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    EXPECT_FALSE(request());
    game->Screens().CurrentPopup()->Back();
    game->Run(0.5f);
    EXPECT_TRUE(request());

    game->Tap("mapPlayButton");
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    EXPECT_EQ(adverts->audio.RequestInterstitialAudio().FailureReason,
              ProductPlacementFailureReason::InvalidPresentation);
    EXPECT_EQ(adverts->audio.RequestInterstitialAudio().Outcome, ProductPlacementOutcome::Disabled);
}

TEST_F(HouseAdvertsTest, DevOptionsOpenOnlyWhatPlayersCanReach) {
    for (const char* type : {"Popup", "PopupButton", "Banner"}) server.AddCreative({.type = type});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    DevOptions::Run("Product Placement", "Click Visible PopUpButton / Open Manual PopUp");
    EXPECT_FALSE(IsOpen<Popup_ProductPlacement>()) << "popup does not open without its button";
    DevOptions::Run("Product Placement", "Open Tasks Banner Host");
    ASSERT_TRUE(IsOpen<Popup_Tasks>());
    game->Screens().CurrentPopup()->Back();
    game->Run(0.5f);
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    DevOptions::Run("Product Placement", "Open Tasks Banner Host");
    EXPECT_FALSE(IsOpen<Popup_Tasks>()) << "tasks do not open while the menu is covered";
}

TEST_F(HouseAdvertsTest, RequestWaitsForALateAdvertisingIdButNotForever) {
    game->device.answersForAdvertisingId = false;
    for (const std::string expected : {"slow", "no google id"}) {
        BeginAdverts();
        game->Run(1);
        if (expected == "slow") game->device.tellAdvertisingId(expected);
        ASSERT_TRUE(AdvertsCome());
        game->Run(2);
        EXPECT_THAT(server.Asked("POST /adverts/ad/show-ads").back().body, HasSubstr(expected));
    }
    EXPECT_EQ(server.Asked("POST /adverts/ad/show-ads").size(), 2u);
}

TEST_F(HouseAdvertsTest, SoundIsNotShownAndPictureIsNotPlayed) {
    constexpr std::string_view list = R"([
        {"id": 1, "ad_type": "Banner", "ad_placement_type": "VoicePlacement", "asset_url": "files/sound.mp3"},
        {"id": 1, "ad_type": "Banner", "ad_placement_type": "ProductPlacement", "asset_url": "files/picture.png"},
        {"id": 2, "ad_type": "InterstitialSound", "ad_placement_type": "ProductPlacement",
         "asset_url": "files/picture.png"}])";
    server.Next("POST /adverts/ad/show-ads",
                {.body = Replaced(list, "files/", Replaced(server.Url("/files/"), "http", "HTTP"))});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    const Ptr<const ActiveAd> banner = adverts->service->GetActiveAd(AdType::Banner);
    EXPECT_TRUE(banner && banner->creative.PlacementType == AdPlacementType::ProductPlacement);
    EXPECT_FALSE(adverts->service->GetActiveAd(AdType::InterstitialSound));
}

TEST_F(HouseAdvertsTest, NoServerIsAskedForASplashThatMayNotShow) {
    constexpr std::string_view policy =
        R"({"config": {"productPlacement": {"enabled": true, "splash": {"enabled": true, SPLASH},
        "providers": [{"provider": "Zoror3.ProductPlacement.Adapters.Fennic.FennicProductPlacementProvider"}]}}})";
    store.SetString("ProductPlacement_SplashRevision", "spring");
    store.SetInt("ProductPlacement_SplashDisplays", 3);
    for (const char* splash : {R"("maximumDisplays": 3, "revision": " ")", R"("revision": "summer")",
                               R"("maximumDisplays": 3, "revision": "spring")"}) {
        ServiceLocator::Find<ServerConfigManager>().Take(Replaced(policy, "SPLASH", splash));
        BeginAdverts();
        EXPECT_FALSE(adverts->service->IsActivated()) << splash;
        EXPECT_EQ(store.GetString("ProductPlacement_SplashRevision"), "spring") << "displays are still counted";
    }
}

TEST_F(HouseAdvertsTest, StatusTellsWhatEachFormatWaitsFor) {
    server.AddCreative({.type = "Popup"});
    BeginAdverts();
    adverts->splash.TryRequestSplash();
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    game->Tap("mapPlayButton");  // covers the menu, which changes none of these values
    ServiceLocator::Find<ServerConfigManager>().Take(
        R"({"config": {"productPlacement": {"splash": {"revision": "summer"}}}})");
    EXPECT_THAT(adverts->Status(), AllOf(HasSubstr("Splash selected=True"), HasSubstr("revision matches saved=False"),
                                         HasSubstr("automatic history eligibility=True"), HasSubstr("conflict=False")));
}

TEST_F(HouseAdvertsTest, RetriesAfterServerErrorsAndSkipsBrokenAdverts) {
    server.Next("POST /adverts/ad/show-ads", {.status = 500, .times = 2});
    server.AddCreative({.type = "Popup", .file = "missing.png"});
    server.AddCreative({.type = "Banner"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome()) << "adverts are requested again after server errors";
    EXPECT_FALSE(adverts->service->GetActiveAd(AdType::Popup));
    EXPECT_TRUE(adverts->service->GetActiveAd(AdType::Banner));
    EXPECT_FALSE(adverts->popUp.OpenManualPopUp());
}

}  // namespace
