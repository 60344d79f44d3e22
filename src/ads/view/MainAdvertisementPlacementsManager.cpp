/*
 * Turns the server's placement settings into two lists, forwards game events to the list that fits
 * the player, and plays an advert for a chosen placement. FindPlacement looks one up by type.
 * PlayPlacement asks advertisementHandler for an advert, and one of two callbacks then runs the
 * placement, calls the caller's delegates and sends the analytics. Load replaces both lists after
 * a ServerConfigEvent, so code that needs a list beyond a single lookup holds its own shared
 * pointer to it.
 */
#include "ads/view/MainAdvertisementPlacementsManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AdvertEvents.h"
#include "analytics/AnalyticsManager.h"
#include "economy/GameProfiler.h"
#include "kit/Text.h"
#include "kit/ValueType.h"

namespace {

struct AdvertisementPlacementsConfigurer {
    void Describe(Fields& field) {
        field("_isDataValid", isDataValid);
        field("payingUsersAdPlacementConfigs", payingUsersAdPlacementConfigs);
        field("nonPayingUsersAdPlacementConfigs", nonPayingUsersAdPlacementConfigs);
    }

    bool isDataValid = false;  // whether a cohort's block counts; not used otherwise
    AdPlacementConfigs payingUsersAdPlacementConfigs;
    AdPlacementConfigs nonPayingUsersAdPlacementConfigs;
};

// The cohort's block wins only if it exists and is marked valid. Otherwise the general block is
// used, whose own isDataValid is not looked at.
AdvertisementPlacementsConfigurer ReadConfig() {
    constexpr std::string_view Key = "advertisementPlacementsConfig";
    const auto cohort = ServerConfig::CohortBlock<AdvertisementPlacementsConfigurer>(Key);
    return cohort && cohort->isDataValid ? *cohort : ServerConfig::Block<AdvertisementPlacementsConfigurer>(Key);
}

template <std::derived_from<AnalyticsData_Advertisement> Event, class... More>
void Report(const MainAdvertisementHandler& handler, const BrisquelAdvertisementPlacement& placement, More... more) {
    const Ptr<const AdvertisementPlayer> player = handler.GetLastUsedAdsPlayer();
    AnalyticsManager::SendEvent(Event({.networkName = player ? Lowered(TypeOf(*player).ShortName()) : "",
                                       .page = placement.Page(),
                                       .adPlacementName = placement.Name(),
                                       .advertisementType = static_cast<int>(placement.AdvertisementType())},
                                      more...));
}

void ReportCompleted(const MainAdvertisementHandler& handler, const BrisquelAdvertisementPlacement& placement) {
    Report<AnalyticsData_Advertisement_Complete>(handler, placement, 0);
    // An unset value reads as true, so the first completed advert sends the flag event and stores
    // false, which stops later ones.
    const PersistentBool isFirst("IsFirstCompleteAd");
    if (!isFirst.Get(true)) return;
    isFirst.Set(false);
    AnalyticsManager::SendEvent(AnalyticsData_Flag_First_CompleteAd());
}

}  // namespace

// Both lists are null until Load has run, and Current's callers dereference them, so the first
// load cannot wait for a ServerConfigEvent.
MainAdvertisementPlacementsManager::MainAdvertisementPlacementsManager() { Load(); }

bool MainAdvertisementPlacementsManager::IsAnyAdvertOpen() {
    return ServiceLocator::Has<MainAdvertisementPlacementsManager>() &&
           ServiceLocator::Find<MainAdvertisementPlacementsManager>().advertisementHandler.IsSessionOpen();
}

void MainAdvertisementPlacementsManager::Load() {
    const AdvertisementPlacementsConfigurer config = ReadConfig();
    const auto create = [](const AdPlacementConfigs& places) {
        return std::make_shared<const std::vector<std::unique_ptr<BrisquelAdvertisementPlacement>>>(
            places.CreatePlacements());
    };
    payingUserPlacements = create(config.payingUsersAdPlacementConfigs);
    nonPayingUserPlacements = create(config.nonPayingUsersAdPlacementConfigs);
}

const MainAdvertisementPlacementsManager::Placements& MainAdvertisementPlacementsManager::Current() const {
    // Asked anew at each call, so the first purchase switches the lists at once. Without a
    // GameProfiler the player counts as not paying.
    const bool isPaying = ServiceLocator::Has<GameProfiler>() && Profile().PurchaseCount() > 0;
    return isPaying ? payingUserPlacements : nonPayingUserPlacements;
}

template <class Action>
void MainAdvertisementPlacementsManager::ForEachPlacement(Action action) const {
    // A copy and not a reference: if an action leads to Load, the list under the loop stays alive.
    // The list for the other group of players does not hear of the event.
    const Placements current = Current();
    for (const auto& placement : *current) action(*placement);
}

void MainAdvertisementPlacementsManager::OnLevelBegun() {
    ForEachPlacement([](auto& placement) { placement.OnLevelBegun(); });
}
void MainAdvertisementPlacementsManager::OnLevelEnded(const LevelEndedEvent& ended) {
    ForEachPlacement([&](auto& placement) { placement.OnLevelEnded(ended.result); });
}
void MainAdvertisementPlacementsManager::OnLifeConsumed(const LifeConsumedEvent& consumed) {
    ForEachPlacement([&](auto& placement) { placement.OnLifeConsumed(consumed.currentLifeCount); });
}
void MainAdvertisementPlacementsManager::OnTicketsConsumed(const TicketsConsumedEvent& consumed) {
    ForEachPlacement([&](auto& placement) { placement.OnTicketsConsumed(consumed.currentTicketsCount); });
}
void MainAdvertisementPlacementsManager::OnMapEntered(const MapEnteredEvent& entered) {
    if (!entered.FirstEntering) ForEachPlacement([](auto& placement) { placement.OnMapEnteredAgain(); });
}

Ptr<AdvertisementPlacement> MainAdvertisementPlacementsManager::FindPlacement(const Type& type) const {
    if (advertisementHandler.Players().empty()) return nullptr;
    const auto found =
        std::ranges::find_if(*Current(), [&type](const auto& placement) { return placement->PlaceType() == type; });
    if (found != Current()->end()) return (*found)->Place();
    DebugPro::LogError<AdvertisementLogTag>(fmt::format("Placement {} is not defined.", type.FullName()));
    return nullptr;
}

void MainAdvertisementPlacementsManager::PlayPlacement(AdvertisementPlacement& place,
                                                       std::shared_ptr<const Argument> argument, Delegate<> onSuccess,
                                                       Delegate<> onFailure) {
    // The place has to be a BrisquelAdvertisementPlacement, for the result of the cast is used at
    // once.
    BrisquelAdvertisementPlacement& placement = *As<BrisquelAdvertisementPlacement>(place);
    // The lambda does not read current: the copy keeps the list, and the placement in it, alive
    // until the callback is gone. The argument is shared for the same reason, and must not be null
    // unless the advert is skipped.
    const auto onShown = [this, &placement, current = Current(), argument, onSuccess, onFailure](AdShownResult result) {
        if (result == AdShownResult::Skipped) {
            onFailure();
            return Report<AnalyticsData_Advertisement_InComplete>(advertisementHandler, placement);
        }
        // Execute comes before onSuccess, so the caller's delegate finds its effects in place.
        placement.Execute(*argument);
        onSuccess();
        ReportCompleted(advertisementHandler, placement);
    };
    const auto onFailed = [this, &placement, current = Current(), onFailure](AdFailReason reason) {
        onFailure();
        // A missing connection says nothing about whether the networks have adverts, so no NoAd
        // event is sent for it.
        if (reason != AdFailReason::NoConnection)
            Report<AnalyticsData_Advertisement_NoAd>(advertisementHandler, placement);
    };
    advertisementHandler.RequestAndShow({.kind = placement.AdvertisementType(),
                                         .placementName = placement.Name(),
                                         .onShown = {*this, onShown},
                                         .onFailed = {*this, onFailed}});
    Report<AnalyticsData_Advertisement_Request>(advertisementHandler, placement);
}
