#pragma once

#include <memory>
#include <string>
#include <vector>

#include "economy/Rewards.h"
#include "kit/Delegate.h"
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

namespace SeasonPass {

// What a step or the final prize gives, once. Only that it is claimed is stored; all else follows from the player's
// badges and ticket.
class SeasonPassRewardBundle {
  public:
    enum class For { Everybody, TicketHolders };

    SeasonPassRewardBundle(const SeasonPassProfiler& stored, std::unique_ptr<ComplexReward> reward,
                           std::string_view mainId, std::string_view specificId, int neededBadges, For whom);

    const ComplexReward& GetReward() const { return *reward; }
    const std::string& RewardMainBundleId() const { return mainId; }  // "FREE_", "PREMIUM_" or "FINAL_PRIZE"
    bool IsEmpty() const { return reward->rewards.empty(); }
    bool IsAutoClaim() const;  // the player gets it without a tap

    bool IsUnlocked() const;   // there is nothing to buy first
    bool IsClaimable() const;  // its badges are earned, and it waits
    bool IsClaimed() const { return isClaimed.Get(); }
    bool IsPassed() const { return IsClaimed() || IsClaimable(); }

    // Gives it and marks it as claimed, as one.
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

// Gives the player those that wait for him, and shows them together. The call comes when all is shown, or at once when
// there was nothing.
class SeasonPassRewardBundleClaimer {
  public:
    static void TryClaim(const RewardBundles& bundles, Delegate<> onComplete, bool shouldCloseByUserConfirmation);
};

}  // namespace SeasonPass
