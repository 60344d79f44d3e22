/*
 * Adds developer commands for claiming and previewing rewards, and for special offers, the piggy
 * bank and the lucky spinner. The claiming commands each build a list of rewards and hand it over
 * to Claim, which may apply them and then shows them. The bundle comes from authored settings,
 * while the longer list is made in code. The utility commands pass their values on to the manager
 * concerned.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/SelectableReward.h"
#include "economy/piggybank/PiggyBankManager.h"
#include "economy/view/luckyspinner/LuckySpinnerHandler.h"
#include "economy/view/specialoffer/DynamicSpecialOfferMenu.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace {

// --- Rewards

struct RewardDevOptionsSettings {
    // The bundle that both "Claim Reward Bundle" and "Preview Reward Bundle" use. It is authored
    // data, so it can be changed without touching the code.
    SelectableRewardBundle rewardBundle;

    void Describe(Fields& field) { field("rewardBundle", rewardBundle); }
};
const Named<SettingsConfigurer<RewardDevOptionsSettings>, AuthoredConfiguration> namedSettings(
    "Zoror3.Development.DevOptions.Configurers.RewardDevOptionsConfigurer");

// Rewards of every kind, and many of some.
RewardList Catalogue() {
    // The order counts, because ClaimRewards takes rewards from the front: 4 gives 1000 coins, 3
    // lives, 5 keys and 3 rainbow boosters. A new entry in the middle changes what a given number
    // shows.
    RewardList rewards;
    // Some kinds come several times with different amounts, such as coins with 1000, 7000 and
    // 1000, so that a long list and the aggregate switch can be tried on repeats.
    for (const auto& [name, count] :
         std::initializer_list<std::pair<const char*, int>>{{"CoinReward", 1000},
                                                            {"LifeReward", 3},
                                                            {"KeyReward", 5},
                                                            {"RainbowBoosterReward", 3},
                                                            {"DoubleBombBoosterReward", 3},
                                                            {"TntRainbowBoosterReward", 3},
                                                            {"HandPowerUpReward", 3},
                                                            {"BroomPowerUpReward", 3},
                                                            {"HammerPowerUpReward", 3},
                                                            {"InfiniteRainbowBoosterReward", 1800},
                                                            {"InfiniteDoubleBombBoosterReward", 1800},
                                                            {"InfiniteTntRainbowBoosterReward", 1800},
                                                            {"InfiniteLifeReward", 3600},
                                                            {"LifeReward", 4},
                                                            {"CoinReward", 7000},
                                                            {"KeyReward", 6},
                                                            {"CoinReward", 1000},
                                                            {"KeyReward", 8},
                                                            {"KeyReward", 3},
                                                            {"KeyReward", 13},
                                                            {"KeyReward", 9},
                                                            {"LifeReward", 7},
                                                            {"KeyReward", 4},
                                                            {"LifeReward", 3},
                                                            {"SeasonPassBadgeReward", 100},
                                                            {"AllBoostersReward", 5}})
        rewards.push_back(SelectableReward{name, count}.GetReward());
    // A bundle counts as one reward in the list, though it holds three. It is the 27th, after the
    // 26 above, and the avatar is the last.
    SelectableRewardBundle bundle;
    bundle.rewards = {{"CoinReward", 100}, {"HandPowerUpReward", 3}, {"KeyReward", 3}};
    rewards.push_back(bundle.GetReward());
    rewards.push_back(std::make_unique<UserAvatarReward>("UserAvatar_Baker"));
    return rewards;
}

// The switches are whole numbers, as they are typed into the prompt: 0 is off and anything else is
// on. With useHud 1 and the rest 0, the rewards fly to the HUD, wait for a confirmation, are shown
// one by one and are not applied.
void Claim(RewardList rewards, int useHud, int autoClose, int aggregate, int apply) {
    // Without apply the rewards are only shown, so a look can be tried without this function
    // giving the player anything.
    if (apply != 0)
        for (const std::unique_ptr<Reward>& reward : rewards) reward->Apply();
    Rewards::Show(rewards, {},
                  {.isAggregated = aggregate != 0,
                   .needsConfirmation = autoClose == 0,
                   .fliesToHud = useHud != 0,
                   .delayBeforeClosing = 1.3f});
}

void ClaimRewardBundle(int useHud, int autoClose, int aggregate, int apply) {
    RewardList rewards;
    // A list with a single entry, so that the bundle takes the same way through Claim as the
    // longer list.
    rewards.push_back(Authored<RewardDevOptionsSettings>().rewardBundle.GetReward());
    // The list owns its rewards through unique pointers and can't be copied, so it is moved.
    Claim(std::move(rewards), useHud, autoClose, aggregate, apply);
}

void ClaimRewards(int rewardsCount, int useHud, int autoClose, int aggregate, int apply) {
    RewardList rewards = Catalogue();
    // Clamped to the size of the list, so resize can only shorten it and never adds null rewards,
    // which Claim would follow. From 28 rewards, 50 keeps 28 and -2 keeps none.
    rewards.resize(std::size_t(std::clamp(rewardsCount, 0, int(rewards.size()))));
    Claim(std::move(rewards), useHud, autoClose, aggregate, apply);
}

void PreviewRewardBundle() {
    // Goes past Claim, so there are no switches and Apply is not called from here.
    PreviewRewardScenarioPlayer::PlayScenariosFor(*Authored<RewardDevOptionsSettings>().rewardBundle.GetReward(), {});
}

class RewardsDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Reward", 12);
        option("Claim Reward Bundle", ClaimRewardBundle, "useHud", "autoClose", "aggregate", "apply").Closes();
        option("Claim Rewards List", ClaimRewards, "rewardsCount", "useHud", "autoClose", "aggregate", "apply")
            .Closes();
        option("Preview Reward Bundle", PreviewRewardBundle).Closes();
    }
};
const Named<RewardsDevOptions, DevelopmentOptionsDefinition> namedRewards(
    "Zoror3.Development.DevOptions.RewardsDevOptions");

// --- Offers and savings

void ForceDynamicSpecialOffer(int offerIndex) {
    // The menu may not be registered at the moment, and then the command does nothing.
    if (ServiceLocator::Has<DynamicSpecialOfferMenu>())
        ServiceLocator::Find<DynamicSpecialOfferMenu>().ForceShowDynamicSpecialOffer(offerIndex);
}

class UtilityDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Utility", 10);
        // The same call as the entry below, with -1 in place of a typed index.
        option("Force First Time Dynamic Offer", [] { ForceDynamicSpecialOffer(-1); });
        option("Force Show Dynamic Offer", ForceDynamicSpecialOffer, "offerIndex");
        option("Add to Piggy Bank Coins *4", [](int coins) { Bank().AddCredit(coins); }, "coins");
        option(
            "Set Piggy Bank Level (1-6)", [](int level) { Bank().UpgradeBankLevel_TestMode(std::clamp(level, 1, 6)); },
            "level");
        option("Spinner ResetTime", [] {
            // The same as the entry below with 0 seconds, without the typing.
            TimeBasedLuckySpinnerHandler::SetRemainingTime(0);
        }).In(DevOptionColor::Yellow);
        option("Spinner Set RemainedTime", TimeBasedLuckySpinnerHandler::SetRemainingTime, "seconds");
    }
};
const Named<UtilityDevOptions, DevelopmentOptionsDefinition> namedUtility(
    "Zoror3.Development.DevOptions.UtilityDevOptions");

}  // namespace
