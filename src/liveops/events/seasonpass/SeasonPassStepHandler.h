#pragma once

#include <optional>

#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "liveops/events/seasonpass/SeasonPassRewardBundle.h"

namespace SeasonPass {

enum class SeasonPassStepType { NormalStep = 0, FinalStep = 1 };

struct SeasonPassStep {
    SeasonPassStepType Type;
    int NeededBadgesCount;  // in all, since the season began
    SeasonPassRewardBundle FreeRewardBundle;
    SeasonPassRewardBundle PremiumRewardBundle;
};

// One of a step's two rewards.
struct SeasonPassStepLocation {
    int Index = 0;
    bool IsPremium = false;
};

// The track: the normal steps, then those of the final prize.
class SeasonPassStepHandler : public Living {
  public:
    // Throws for a season without steps.
    SeasonPassStepHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored);

    const std::vector<SeasonPassStep>& GetSteps() const { return steps; }
    int NormalStepsCount() const { return normalStepsCount; }
    int MaximumEarningBadgesCount() const;  // no more can be earned; the ticket raises it

    int GetLastPassedStepIndex() const;  // -1 before the first
    bool AreAllStepsPassed() const;
    bool AreAllNormalStepsPassed() const;
    RewardBundles GetAllPremiumRewardsUntilCurrentStep() const;
    RewardBundles GetAllAvailableRewards() const;          // those that can be claimed now
    std::vector<std::string> GetCharacterSkinIds() const;  // the clothes that the normal steps give
    std::optional<SeasonPassStepLocation> FindSkinRewardIndex(std::string_view characterSkinId) const;

    // To be called when badges or the ticket have changed. Gives the rewards that need no tap, and updates the views.
    void UpdateSteps() const;
    // `onShown` is called when the reward has been shown, including any story that it brings.
    void HandleStepRewardBundleClaimRequest(const SeasonPassRewardBundle& bundle, Delegate<> onShown) const;

    // --- The final prize. It consists of the premium rewards of all final steps.
    const SeasonPassRewardBundle& FinalPrize() const { return finalPrize; }
    // Claims the rewards of the final steps that were reached, up to this one. The last one also claims the prize.
    void TryClaimFinalRewardStepUntil(const SeasonPassStep& step) const;

    void Reset() const;  // as if nothing had been claimed

  private:
    const std::vector<SeasonPassStep> steps;
    const int normalStepsCount;
    const SeasonPassRewardBundle finalPrize;
    const SeasonPassProfiler& stored;
};

}  // namespace SeasonPass
