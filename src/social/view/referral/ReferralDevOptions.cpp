#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/ValueType.h"
#include "social/ReferralCenter.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace {

// Plays the story that comes with a goal's prize, if there is one. What it changes on the map stays, as if the prize
// had been given.
void PlayReferralScenario(int goalId) {
    for (const std::unique_ptr<Reward>& reward : Referrals().GetGoalReferralReward(goalId))
        if (const auto story = reward->GetComponent<RewardPresentationClaimScenarioComponent>())
            return ServiceLocator::Find<MapScenarios>().PlayScenario(story->scenario, {}, true);
}

class ReferralDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Referral", 15);
        option("Play Cat Scenario", [] { PlayReferralScenario(3); }).Closes();
        option("Play Lamborghini Scenario", [] { PlayReferralScenario(5); }).Closes();
    }
};
const Named<ReferralDevOptions, DevelopmentOptionsDefinition> named("ReferralDevOptions");

}  // namespace
