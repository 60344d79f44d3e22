#include "ads/view/AdvertServices.h"

#include <fmt/format.h>
#include <limits>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"
#include "ui/menu/MainMenuButtonBoard.h"

AdvertServices::AdvertServices() {
    ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton("Ads", MainMenuButtonsSettings::Ads,
                                                               {*this, &AdvertServices::CreateButton});
}

void AdvertServices::CreateButton(Node& column) {
    if (!placements->GetAdvertisementHandler().Players().empty()) Template::Find("Moldes/ads/AdsButton")->Place(column);
}

// The placements hear of the map before this, so they have counted it already.
void AdvertServices::PlayOnTheWayToTheMap() {
    if (placements->IsAvailable<MapEnteringInterstitialAdPlacement>())
        placements->Play<MapEnteringInterstitialAdPlacement>({}, {}, {});
}

namespace {

MainAdvertisementPlacementsManager& MainAdverts() { return *As<MainAdvertisementPlacementsManager>(Adverts()); }

void Show(AdvertisementPlacementType kind, std::string_view name) {
    MainAdvertisementPlacementsManager& adverts = MainAdverts();
    const std::string_view shown = kind == AdvertisementPlacementType::Rewarded ? "Completely Shown" : "Shown";
    const auto onShown = [name, shown](AdShownResult result) {
        LogInfo(fmt::format("{} {}", name, result == AdShownResult::Completed ? shown : "Skipped"));
    };
    const auto onFailed = [name](AdFailReason reason) {
        LogInfo(fmt::format("{} Failed Reason: {}", name, NameOf(reason)));
    };
    adverts.GetAdvertisementHandler().RequestAndShow(
        {.kind = kind, .onShown = {adverts, onShown}, .onFailed = {adverts, onFailed}});
}

template <class Placement>
void Reset(std::string_view timeKey) {
    if (const auto placement = As<BrisquelAdvertisementPlacement>(MainAdverts().Find<Placement>()))
        placement->ResetConditions_Debug();
    if (!timeKey.empty()) KeyValues().DeleteKey(timeKey);
}

template <class Condition>
void LogPlayers(std::string_view what, Condition condition) {
    for (const auto& [player, data] : MainAdverts().GetAdvertisementHandler().Players())
        if (condition(*player)) LogInfo(fmt::format("{} AdsPlayer: {}", what, TypeOf(*player).ShortName()));
}

class AdsDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Ads", 16);
        option("Show Rewarded Ad", [] { Show(AdvertisementPlacementType::Rewarded, "Rewarded"); });
        option("Show Interstitial Ad", [] { Show(AdvertisementPlacementType::Interstitial, "Interstitial"); });
        option("Reset Menu Ads", [] { Reset<MainMenuAdPlacement>("MainMenu_AdButton"); })
            .Closes()
            .In(DevOptionColor::Yellow);
        option("Reset TaskPopup Ads", [] { Reset<TaskPopupAdPlacement>("TaskMenu_AdButton"); })
            .Closes()
            .In(DevOptionColor::Yellow);
        option("Satisfy LevelInfo Ads Conditions", [] {
            Reset<LevelInfoAdPlacement>("");
            PersistentInt("LevelInfo_TotalContinueLossesSoFar").Set(std::numeric_limits<int>::max());
        }).Closes();
        option("Force Availablize Placements",
               [] { BrisquelAdvertisementPlacement::FORCE_ALL_PLACEMENTS_TO_ALWAYS_AVAILABLE_DEBUG_MODE = true; });
        option("Normalize Placements Availability",
               [] { BrisquelAdvertisementPlacement::FORCE_ALL_PLACEMENTS_TO_ALWAYS_AVAILABLE_DEBUG_MODE = false; });
        option("Log Enable AdsPlayers", [] { LogPlayers("Enabled", [](const AdvertisementPlayer&) { return true; }); });
        option("Log Initialized AdsPlayers", [] {
            LogPlayers("Initialized", [](const AdvertisementPlayer& one) { return one.IsInitializationCompleted(); });
        });
    }
};
const Named<AdsDevOptions, DevelopmentOptionsDefinition> named("AdsDevOptions");

}  // namespace
