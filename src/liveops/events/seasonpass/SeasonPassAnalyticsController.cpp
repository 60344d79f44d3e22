/*
 * Turns the season's game events into analytics names, which all go out through Report and get its
 * prefix there. The handlers are called by the subscriptions in the header. The activation and the
 * last claimable step are remembered in the stored data, so that a restart doesn't send them
 * again.
 */
#include "liveops/events/seasonpass/SeasonPassAnalyticsController.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"

namespace SeasonPass {

// The event goes out only if the stored flag is not yet set, and the flag is set right after it.
SeasonPassAnalyticsController::SeasonPassAnalyticsController(const SeasonPassEventMetaData& data,
                                                             const SeasonPassProfiler& stored,
                                                             const SeasonPassStepHandler& steps)
    : data(data), stored(stored), steps(steps) {
    if (stored.isActivationSent.Get()) return;
    Report("EventActivation");
    stored.isActivationSent.Set(true);
}

void SeasonPassAnalyticsController::Report(const std::string& eventName) const {
    const bool isMini = data.seasonPassType == SeasonPassType::Mini;
    AnalyticsManager::SendEvent(Fact((isMini ? "MiniSeasonPass:" : "SeasonPass:") + eventName));
}

// The source is whatever the last banner, lobby or offer event left in ticketSource, so it must be
// up to date before the purchase arrives.
void SeasonPassAnalyticsController::OnTicketPurchased(const SeasonPassGoldenTicketPurchasedEvent& purchased) {
    Report(fmt::format("TicketPurchase:{}:Type_{}", ticketSource, purchased.GoldenTicketType.ShortName()));
}

void SeasonPassAnalyticsController::OnOfferPurchased(const SeasonPassSpecialOfferPurchasedEvent& purchased) {
    Report(fmt::format("SpecialOffer:Package_{}:Offer_{}:Cycle_{}", purchased.PackageIndex, purchased.OfferIndex,
                       purchased.CycleIndex));
}

// Only the first part of a reward that has items for the map is reported.
void SeasonPassAnalyticsController::OnRewardClaimed(const SeasonPassRewardClaimedEvent& claimed) {
    RewardList parts;
    // A reward that can't be decomposed leaves the list empty, and nothing is reported.
    if (const Ptr<const DecomposableReward> bundle = As<DecomposableReward>(claimed.ClaimedReward))
        parts = bundle->Decompose();
    for (const std::unique_ptr<Reward>& part : parts) {
        const Ptr<const MapItemReward> items = As<MapItemReward>(*part);
        if (!items) continue;
        for (const auto& [map, item, state] : items->mapItemsRewardData)
            Report(fmt::format("MapItemCollected:{}_Item-{}:State_{}", map, item, state));
        return;
    }
}

// "StepClaimableness:2" is sent the first time that three free rewards wait to be claimed.
void SeasonPassAnalyticsController::OnStepsUpdated() {
    const auto isClaimable = [](const SeasonPassStep& step) { return step.FreeRewardBundle.IsClaimable(); };
    const int last = static_cast<int>(std::ranges::count_if(steps.GetSteps(), isClaimable)) - 1;
    // With nothing stored the value is -1, so the loop below starts at step 0.
    const int before = stored.lastClaimableStepSent.Get(-1);
    if (last <= before) return;
    // Several steps may become claimable at once, and each gets its own event. With 0 stored and
    // three rewards waiting, last is 2, and steps 1 and 2 are sent. Claiming lowers the count, but
    // the stored mark never goes down here.
    for (int step = before + 1; step <= last; ++step) Report(fmt::format("StepClaimableness:{}", step));
    stored.lastClaimableStepSent.Set(last);
}

void SeasonPassAnalyticsController::OnScenarioPlayed(const SeasonPassStepScenarioPlayedEvent& played) {
    Report(fmt::format("ScenarioPlayed:{}_Index", played.ScenarioIndex));
}

}  // namespace SeasonPass
