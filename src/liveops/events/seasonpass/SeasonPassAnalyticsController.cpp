#include "liveops/events/seasonpass/SeasonPassAnalyticsController.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"

namespace SeasonPass {

SeasonPassAnalyticsController::SeasonPassAnalyticsController(const SeasonPassEventMetaData& data,
                                                             const SeasonPassProfiler& stored,
                                                             const SeasonPassStepHandler& steps)
    : data(data), stored(stored), steps(steps) {
    if (stored.isActivationTold.Get()) return;
    Tell("EventActivation");
    stored.isActivationTold.Set(true);
}

void SeasonPassAnalyticsController::Tell(const std::string& what) const {
    const bool isMini = data.seasonPassType == SeasonPassType::Mini;
    AnalyticsManager::SendEvent(Fact((isMini ? "MiniSeasonPass:" : "SeasonPass:") + what));
}

void SeasonPassAnalyticsController::OnTicketPurchased(const SeasonPassGoldenTicketPurchasedEvent& purchased) {
    Tell(fmt::format("TicketPurchase:{}:Type_{}", from, purchased.GoldenTicketType.ShortName()));
}

void SeasonPassAnalyticsController::OnOfferPurchased(const SeasonPassSpecialOfferPurchasedEvent& purchased) {
    Tell(fmt::format("SpecialOffer:Package_{}:Offer_{}:Cycle_{}", purchased.PackageIndex, purchased.OfferIndex,
                     purchased.CycleIndex));
}

// Only the first part of a reward that has items for the map is reported.
void SeasonPassAnalyticsController::OnRewardClaimed(const SeasonPassRewardClaimedEvent& claimed) {
    RewardList parts;
    if (const Ptr<const DecomposableReward> bundle = As<DecomposableReward>(claimed.ClaimedReward))
        parts = bundle->Decompose();
    for (const std::unique_ptr<Reward>& part : parts) {
        const Ptr<const MapItemReward> items = As<MapItemReward>(*part);
        if (!items) continue;
        for (const auto& [map, item, state] : items->mapItemsRewardData)
            Tell(fmt::format("MapItemCollected:{}_Item-{}:State_{}", map, item, state));
        return;
    }
}

void SeasonPassAnalyticsController::OnStepsUpdated() {
    const auto isClaimable = [](const SeasonPassStep& step) { return step.FreeRewardBundle.IsClaimable(); };
    const int last = static_cast<int>(std::ranges::count_if(steps.GetSteps(), isClaimable)) - 1;
    const PersistentInt& told = stored.lastClaimableStepTold;
    const int before = told.Get(-1);
    if (last <= before) return;
    for (int step = before + 1; step <= last; ++step) Tell(fmt::format("StepClaimableness:{}", step));
    told.Set(last);
}

void SeasonPassAnalyticsController::OnScenarioPlayed(const SeasonPassStepScenarioPlayedEvent& played) {
    Tell(fmt::format("ScenarioPlayed:{}_Index", played.ScenarioIndex));
}

}  // namespace SeasonPass
