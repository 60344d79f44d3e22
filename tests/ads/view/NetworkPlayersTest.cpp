/*
 * Checks the players that connect the advert handler to a zone network and to a mediation network.
 * NetworkStage registers both fakes as services, configures one player and only then creates the
 * handler, which Ask uses for a rewarded request. The fakes show nothing: they keep what they were
 * asked for, and the test raises their events or runs the stored callbacks to play the network's
 * part.
 */
#include <gmock/gmock.h>

#include "ads/view/service/AdNetworks.h"
#include "ads/view/service/Popup_NativeAd.h"
#include "tests/ads/view/AdvertStage.h"
#include "tests/support/ExpectedErrors.h"

namespace {

using testing::ElementsAre;
using enum AdvertisementPlacementType;

// A network that records what it was asked for. Tests give its answers.
struct ZoneNetwork : ZoneAdNetwork {
    std::vector<std::string> calls;
    // Stands for every zone alike. If it is set before a request, the player shows an advert at
    // once instead of preparing one.
    bool isLoaded = false;

    void Configure(const std::string& appId) override { calls.push_back("configure " + appId); }
    void PrepareRewarded(const std::string& zoneId) override { calls.push_back("rewarded " + zoneId); }
    void PrepareInterstitial(const std::string& zoneId) override { calls.push_back("interstitial " + zoneId); }
    bool IsLoaded(const std::string&) const override { return isLoaded; }
    void Show(const std::string& zoneId) override { calls.push_back("show " + zoneId); }
};
struct Mediation : MediationAdNetwork {
    // Callbacks of the latest request, whichever kind it was; a new request replaces them.
    Loading loading;
    Delegate<> onRewarded;
    Delegate<CompletionState> onClosed;
    std::string shown;

    void SetUserConsent(bool) override {}
    void RequestRewarded(const std::string&, Loading answer) override { loading = answer; }
    void RequestInterstitial(const std::string&, Loading answer) override { loading = answer; }
    void RequestNative(const std::string&, Loading answer) override { loading = answer; }
    void ShowRewarded(const std::string& adId, Delegate<> rewarded, Delegate<CompletionState> closed,
                      Delegate<const std::string&>) override {
        shown = adId;
        onRewarded = rewarded;
        onClosed = closed;
    }
    void ShowInterstitial(const std::string&, Delegate<>, Delegate<const std::string&>) override {}
    void ShowNative(const std::string&, Popup_NativeAd&, Delegate<const std::string&>) override {}
};

struct NetworkStage : AdvertStage {
    explicit NetworkStage(std::string_view player) {
        for (Service* service : std::initializer_list<Service*>{&zones, &mediation}) ServiceLocator::Register(*service);
        UseNetworks({fmt::format("Zoror3.Overlay.Advertisement.Players.Implementations.{}", player)});
        handler.emplace();
    }
    void Ask() {
        handler->RequestAndShow(
            {.kind = Rewarded,
             .onShown = {*handler,
                         [this](AdShownResult result) {
                             answers.emplace_back(result == AdShownResult::Completed ? "watched" : "skipped");
                         }},
             .onFailed = {*handler, [this](AdFailReason reason) { answers.emplace_back(NameOf(reason)); }}});
    }

    ZoneNetwork zones;
    Mediation mediation;
    std::vector<std::string> answers;
    // Optional so that it can be created after the services and the configuration. Declared last,
    // it is also destroyed first, while the networks and answers still exist.
    std::optional<MainAdvertisementHandler> handler;
};

TEST(NetworkPlayersTest, ZoneNetworkLoadsAndShowsAdverts) {
    NetworkStage stage("AdiveryAdvertisementPlayer");
    stage.Ask();
    stage.zones.isLoaded = true;
    // The first Ask only prepares zone r, the rewardedZoneId from UseNetworks, and this event
    // leads to the show.
    stage.zones.RewardedLoaded.Raise();
    stage.zones.RewardedClosed.Raise(true);
    stage.Ask();  // an advert is loaded already
    stage.zones.RewardedClosed.Raise(false);
    stage.zones.isLoaded = false;
    stage.Ask();
    // The failure is raised twice but answers the request once.
    for (int times = 0; times < 2; ++times) stage.zones.RequestFailed.Raise();
    EXPECT_THAT(stage.answers, ElementsAre("watched", "skipped", "NoAdAvailable"));
    EXPECT_THAT(stage.zones.calls, ElementsAre("configure ", "rewarded r", "show r", "show r", "rewarded r"));
}

TEST(NetworkPlayersTest, EachWatchedAdvertCountsEvenIfReportedLate) {
    NetworkStage stage("AdiveryAdvertisementPlayer");
    stage.zones.isLoaded = true;
    stage.Ask();
    stage.Wait(6);
    stage.Ask();
    EXPECT_THAT(stage.zones.calls, ElementsAre("configure ", "show r", "show r"));
    // The event carries no advert id, so reports are matched by number: two adverts were shown,
    // and the third report is ignored.
    for (int times = 0; times < 3; ++times) stage.zones.RewardedClosed.Raise(true);
    EXPECT_THAT(stage.answers, ElementsAre("watched", "watched"));
}

TEST(NetworkPlayersTest, MediationNetworkShowsAdvertsByTheirId) {
    NetworkStage stage("TapsellMediationAdvertisementPlayer");
    using enum MediationAdNetwork::CompletionState;
    stage.Ask();
    stage.mediation.loading.onLoaded("seven");
    EXPECT_EQ(stage.mediation.shown, "seven");
    stage.mediation.onClosed(Completed);
    EXPECT_TRUE(stage.answers.empty()) << "mediation advert counts only once its reward is reported";
    stage.mediation.onRewarded();
    stage.Ask();
    stage.mediation.loading.onLoaded("eight");
    ExpectError("Tapsell Rewarded Ad Closed with Unknown state");
    // Without a reward, an Unknown state is logged as an error and the request ends as skipped.
    stage.mediation.onClosed(Unknown);
    stage.Ask();
    ExpectError("Tapsell Request Rewarded Ad Failed: nothing there");
    // A failed load logs the network's own message, while the request gets the general answer
    // NoAdAvailable.
    stage.mediation.loading.onFailed("nothing there");
    EXPECT_THAT(stage.answers, ElementsAre("watched", "skipped", "NoAdAvailable"));
}

}  // namespace
