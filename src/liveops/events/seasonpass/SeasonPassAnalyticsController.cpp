#include "liveops/events/seasonpass/SeasonPassAnalyticsController.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"

namespace SeasonPass {

SeasonPassAnalyticsController::SeasonPassAnalyticsController(SeasonPassEventController& season)
    : season(season), type(season.data.seasonPassType) {
    if (season.stored.isActivationTold.Get()) return;
    AnalyticsManager::SendEvent(AnalyticsData_SeasonPassEventActivation(type));
    season.stored.isActivationTold.Set(true);
}

void SeasonPassAnalyticsController::OnTicketPurchased(const SeasonPassGoldenTicketPurchasedEvent& purchased) {
    AnalyticsManager::SendEvent(AnalyticsData_SeasonPassTicketPurchase(type, from, purchased.GoldenTicketType));
}

void SeasonPassAnalyticsController::OnOfferPurchased(const SeasonPassSpecialOfferPurchasedEvent& purchased) {
    AnalyticsManager::SendEvent(AnalyticsData_SeasonPassSpecialOfferPurchase(
        type, purchased.PackageIndex, purchased.OfferIndex, purchased.CycleIndex));
}

// Of several rewards with things for the map the first one counts.
void SeasonPassAnalyticsController::OnRewardClaimed(const SeasonPassRewardClaimedEvent& claimed) {
    RewardList parts;
    if (const Ptr<const DecomposableReward> bundle = As<DecomposableReward>(claimed.ClaimedReward))
        parts = bundle->Decompose();
    for (const std::unique_ptr<Reward>& part : parts) {
        const Ptr<const MapItemReward> items = As<MapItemReward>(*part);
        if (!items) continue;
        for (const auto& [map, item, state] : items->mapItemsRewardData)
            AnalyticsManager::SendEvent(AnalyticsData_SeasonPassMapItemCollected(type, map, item, state));
        return;
    }
}

void SeasonPassAnalyticsController::OnStepsUpdated() {
    const auto isClaimable = [](const SeasonPassStep& step) { return step.FreeRewardBundle.IsClaimable(); };
    const int last = static_cast<int>(std::ranges::count_if(season.steps.GetSteps(), isClaimable)) - 1;
    const PersistentInt& told = season.stored.lastClaimableStepTold;
    const int before = told.Get(-1);
    if (last <= before) return;
    for (int step = before + 1; step <= last; ++step)
        AnalyticsManager::SendEvent(AnalyticsData_SeasonPassStepClaimableness(type, step));
    told.Set(last);
}

void SeasonPassAnalyticsController::OnScenarioPlayed(const SeasonPassStepScenarioPlayedEvent& played) {
    AnalyticsManager::SendEvent(AnalyticsData_SeasonPassStepScenarioPlayed(type, played.ScenarioIndex));
}

}  // namespace SeasonPass
