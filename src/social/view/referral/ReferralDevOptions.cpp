#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/ValueType.h"
#include "social/ReferralCenter.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace {

// The story that comes with a goal's prize, if one does.
void PlayReferralScenario(int goalId) {
    ClaimRewardScenarioPlayer::PlayScenariosFor(ServiceLocator::Find<ReferralCenter>().GetGoalReferralReward(goalId),
                                                {});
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
