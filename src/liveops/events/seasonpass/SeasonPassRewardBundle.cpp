/*
 * Decides whether a reward can be claimed, and gives it. TryClaim goes through the bundles in
 * order, gives those that are claimable, tells the event system about each and then shows all of
 * them in one popup. Whether a bundle is claimable is worked out afresh from the stored badges,
 * the ticket and the claimed mark, so nothing has to be kept in step with them.
 */
#include "liveops/events/seasonpass/SeasonPassRewardBundle.h"

#include "analytics/ResourcePlace.h"
#include "economy/RewardPresentationComponents.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/events/seasonpass/Events.h"
#include "ui/rewards/RewardGiving.h"

namespace SeasonPass {

// The two ids are joined to form the stored key, so "FREE_" and "7" give FREE_7.
// SeasonPassProfiler::ForCloudSave builds the same names, and a change of the pattern here must be
// made there too.
SeasonPassRewardBundle::SeasonPassRewardBundle(const SeasonPassProfiler& stored, std::unique_ptr<ComplexReward> reward,
                                               std::string_view mainId, std::string_view specificId, int neededBadges,
                                               For whom)
    : stored(stored),
      reward(std::move(reward)),
      mainId(mainId),
      isClaimed(stored.IsClaimed(std::string(mainId) + std::string(specificId))),
      neededBadges(neededBadges),
      whom(whom) {}

bool SeasonPassRewardBundle::IsAutoClaim() const {
    return bool(reward->GetComponent<RewardPresentationAutoClaimComponent>());
}

bool SeasonPassRewardBundle::IsUnlocked() const {
    return whom == For::Everybody || stored.isGoldenTicketPurchased.Get();
}

bool SeasonPassRewardBundle::IsClaimable() const {
    return stored.earnedBadges.Get() >= neededBadges && IsUnlocked() && !IsClaimed();
}

// Marks the bundle as claimed first: if the reward contains badges, all bundles are checked again while it is given.
void SeasonPassRewardBundle::Give() const {
    KeyValues().Together([this] {
        MarkAsClaimed();
        reward->Apply();
    });
}

void SeasonPassRewardBundleClaimer::TryClaim(const RewardBundles& bundles, Delegate<> onComplete,
                                             bool shouldCloseByUserConfirmation) {
    EventManager& events = Events();
    RewardList given;
    for (const Ptr<const SeasonPassRewardBundle> bundle : bundles) {
        // Tested right before giving, not for all bundles in advance. A bundle that appears twice,
        // or that was claimed while an earlier reward was given, is thus skipped.
        if (!bundle->IsClaimable()) continue;
        const ResourcePlace from({"SeasonPass", bundle->RewardMainBundleId()});
        bundle->Give();
        events.Propagate(SeasonPassRewardClaimedEvent(bundle->GetReward()));
        // The list gets its own copy, because the bundle keeps its reward. Empty bundles are still
        // marked as claimed, but are not shown.
        if (!bundle->IsEmpty()) given.push_back(bundle->GetReward().Clone());
    }
    if (given.empty()) return onComplete();
    Rewards::Show(
        given, std::move(onComplete),
        {.needsConfirmation = shouldCloseByUserConfirmation, .fliesToHud = false, .delayBeforeClosing = 0.5f});
}

}  // namespace SeasonPass
