#include <gmock/gmock.h>

#include "ads/view/house/ProductPlacementServices.h"
#include "foundation/base/DynamicConfigurer.h"
#include "server/ServerConfigManager.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using testing::HasSubstr;

// A game whose maker has adverts of his own running.
struct HouseAdvertsTest : PlayedGame {
    HouseAdvertsTest() {
        std::filesystem::remove_all("build/test-adverts");
        game->device.cacheFolder = "build/test-adverts";
        ServiceLocator::Find<ServerConfigManager>().Take(
            R"({"config": {"productPlacement": {"enabled": true,
                "providers": [{"provider": "Zoror3.ProductPlacement.Adapters.Fennic.FennicProductPlacementProvider", "priority": 1}],
                "splash": {"enabled": true, "maximumDisplays": 1, "revision": "spring"}, "banner": {"enabled": true},
                "popup": {"enabled": true}, "interstitialAudio": {"enabled": true}}}})");
        settings.AddConfigAction(
            {settings, [this](FennicSettings& fennic) { fennic = {server.Url("/adverts/"), {}}; }});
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

    GameServer server;
    DynamicConfigurer<FennicSettings> settings;
    Connection polling;
    std::optional<ProductPlacementServices> adverts;
};

TEST_F(HouseAdvertsTest, APopupOpensOnceAndIsReported) {
    server.AddCreative(
        {.type = "Popup", .config = R"({"PopUpPageTitle": "Tea?", "PopUpPageClickButtonText": "Look"})"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    ASSERT_TRUE(ComesToTheMenu());
    const auto isOpen = [this] { return IsOpen<Popup_ProductPlacement>(); };
    const auto openMenu = [] { ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>(); };
    openMenu();
    ASSERT_TRUE(game->RunUntil([&] { return LeavesTasks() && isOpen(); }, 5));
    game->Run(0.6f);
    game->SavePicture("house-advert-popup");
    game->Tap("creativeButton");
    game->Run(0.3f);
    ASSERT_EQ(server.engagements.size(), 2u);
    EXPECT_THAT(server.engagements[0], HasSubstr(R"("engagement_type":"IMP")"));
    EXPECT_THAT(server.engagements[1], HasSubstr(R"("engagement_type":"CLK")"));
    game->Tap("closeButton");
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome());
    openMenu();
    game->Run(1);
    EXPECT_FALSE(isOpen()) << "it has been seen";
}

// The first start fetches the picture, the second shows it, and the server is told once.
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

TEST_F(HouseAdvertsTest, ASilentOrBrokenServerIsNotNoticed) {
    server.Next("POST /adverts/ad/show-ads", {.status = 500, .times = 2});
    server.AddCreative({.type = "Popup", .file = "missing.png"});
    server.AddCreative({.type = "Banner"});
    BeginAdverts();
    ASSERT_TRUE(AdvertsCome()) << "it tries again";
    EXPECT_FALSE(adverts->service->GetActiveAd(AdType::Popup));
    EXPECT_TRUE(adverts->service->GetActiveAd(AdType::Banner));
    EXPECT_FALSE(adverts->popUp.OpenManualPopUp());
}

}  // namespace
