#pragma once

#include <fmt/format.h>

#include "ads/view/MainAdvertisementPlacementsManager.h"
#include "ads/view/service/Popup_NativeAd.h"
#include "shell/data/DataManager.h"
#include "tests/economy/view/shop/MenuStage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

// Networks for tests, which do what they are told: answer with an advert, have none, keep silent, or show one that the
// player leaves.
enum class Networks { Good, Empty, Silent, Skipped, Throwing };

template <Networks Kind>
class TestNetwork : public AdvertisementPlayer {
  public:
    static inline std::vector<std::string> asked;  // the zones, of all kinds of adverts
    static inline Delegate<AdFailReason> failNative;

    bool IsInThisBuild() const override { return true; }
    void RequestAd(AdvertisementPlacementType kind, Delegate<> onRequestFilled,
                   Delegate<AdFailReason> onFailed) override {
        asked.push_back(ZoneOf(kind));
        if constexpr (Kind == Networks::Throwing) throw std::runtime_error("a broken network");
        if constexpr (Kind == Networks::Empty) onFailed(AdFailReason::NoAdAvailable);
        if constexpr (Kind == Networks::Good || Kind == Networks::Skipped) onRequestFilled();
    }
    void ShowAd(AdvertisementPlacementType, Delegate<AdShownResult> onShown, Delegate<AdFailReason>) override {
        onShown(Kind == Networks::Skipped ? AdShownResult::Skipped : AdShownResult::Completed);
        onShown(AdShownResult::Completed);  // once too often
    }
    void ShowNativeAd(Popup_NativeAd& popup, Delegate<> onShown, Delegate<AdFailReason> onFailed) override {
        popup.titleText->SetText("Buy!");
        failNative = onFailed;
        onShown();
    }

  protected:
    void InternalInitialize(const std::string&, Delegate<> onComplete, Delegate<>) override { onComplete(); }
};

// Where the player is.
struct TestTransitions : GameTransitionManager {
    bool isInCampaign = true;

    void GoToLevel(BoardConfig&, int) override {}
    bool IsInCampaign() const override { return isInCampaign; }
    bool IsInMap() const override { return !isInCampaign; }

  protected:
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool, Delegate<>) override {}
};

struct AdvertStage : MenuStage {
    explicit AdvertStage(Show show = Show::Nothing) : MenuStage(show) {
        for (Service* service : std::initializer_list<Service*>{&transitionsOfGame, &data})
            ServiceLocator::Register(*service);
        Name<Networks::Good>("Good");
        Name<Networks::Empty>("Empty");
        Name<Networks::Silent>("Silent");
        Name<Networks::Skipped>("Skipped");
        Name<Networks::Throwing>("Throwing");
    }
    template <Networks Kind>
    static void Name(const std::string& name) {
        if (!Types::All().Find("Test." + name))
            Types::All().Add<TestNetwork<Kind>, AdvertisementPlayer>("Test." + name);
        TestNetwork<Kind>::asked.clear();
    }

    // They are asked in this order.
    void UseNetworks(const std::vector<std::string_view>& names, const std::string& more = R"("other": {})") {
        std::string players;
        for (std::size_t priority = 0; priority < names.size(); ++priority)
            players += fmt::format(R"({}{{"playerType": "{}", "isEnable": true, "priority": {}, "dailyMaxPlaysCount": 2,
                "platformData": {{"rewardedZoneId": "r", "interstitialZoneId": "i", "rewardedPlacementZoneIds": [
                    {{"placementName": "LifePopup", "zoneId": "lives"}}]}}}})",
                                   priority == 0 ? "" : ",", names[priority], priority);
        serverConfig.Take(fmt::format(R"({{"config": {{"advertisementPlayersDataContainer_V3": {{"adPlayers": [{}],
            "choosingPolicyType": "Zoror3.Overlay.Advertisement.Service.ChoosingPolicy.{}AdvertisementPlayerPolicy"}},
            {}}}}})",
                                      players, policy, more));
    }
    // Game time passes.
    void Wait(float seconds) {
        for (float time = 0; time < seconds; time += 0.1f) {
            scheduler.AdvanceTime(0.1f);
            Step();
        }
    }

    std::string policy = "PriorityBased";
    TestTransitions transitionsOfGame;
    DataManager data;
};
