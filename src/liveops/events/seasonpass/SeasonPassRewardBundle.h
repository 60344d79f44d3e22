#pragma once

#include <memory>
#include <string>
#include <vector>

#include "economy/Rewards.h"
#include "kit/Delegate.h"
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

namespace SeasonPass {

// The reward of a step, or the final prize. The player gets it once. Only whether it was claimed is stored; all else
// follows from his badges and his ticket.
class SeasonPassRewardBundle {
  public:
    enum class For { Everybody, TicketHolders };

    SeasonPassRewardBundle(const SeasonPassProfiler& stored, std::unique_ptr<ComplexReward> reward,
                           std::string_view mainId, std::string_view specificId, int neededBadges, For whom);

    const ComplexReward& GetReward() const { return *reward; }
    const std::string& RewardMainBundleId() const { return mainId; }  // "FREE_", "PREMIUM_" or "FINAL_PRIZE"
    bool IsEmpty() const { return reward->rewards.empty(); }
    bool IsAutoClaim() const;  // the player gets it without a tap

    bool IsUnlocked() const;   // the player need not buy the ticket first
    bool IsClaimable() const;  // its badges are earned, and it was not claimed yet
    bool IsClaimed() const { return isClaimed.Get(); }
    bool IsPassed() const { return IsClaimed() || IsClaimable(); }

    // Gives the reward and marks it as claimed, in one write.
    void Give() const;
    void MarkAsClaimed() const { isClaimed.Set(true); }
    void Reset() const { isClaimed.Set(false); }

  private:
    const SeasonPassProfiler& stored;
    std::unique_ptr<ComplexReward> reward;
    std::string mainId;
    PersistentBool isClaimed;
    int neededBadges;
    For whom;
};

using RewardBundles = std::vector<Ptr<const SeasonPassRewardBundle>>;

// Gives the player those of the bundles that he can claim, and shows them together. `onComplete` is called when
// everything has been shown, or at once if there is nothing to show.
class SeasonPassRewardBundleClaimer {
  public:
    static void TryClaim(const RewardBundles& bundles, Delegate<> onComplete, bool shouldCloseByUserConfirmation);
};

}  // namespace SeasonPass
