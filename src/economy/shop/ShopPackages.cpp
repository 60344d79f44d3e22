/*
 * Hands over what the money packages contain. Giving rewards uses up the list passed to
 * ComplexReward, so a package that holds its rewards passes clones and can be applied again, while
 * one that keeps them in the server's form makes new ones for each call.
 */
#include "economy/shop/ShopPackages.h"

#include <utility>

#include "economy/RewardConversionUtility.h"
#include "economy/piggybank/PiggyBankManager.h"
#include "kit/ValueType.h"

namespace {

// If one fails, that is logged and the others are still given.
void ApplyEach(RewardList rewards) { ComplexReward(std::move(rewards)).Apply(); }

RewardList CopyOf(const RewardList& rewards) {
    RewardList copies;
    for (const std::unique_ptr<Reward>& reward : rewards) copies.push_back(reward->Clone());
    return copies;
}

}  // namespace

void MultiRewardHardCurrencyPackage::Apply() { ApplyEach(CopyOf(Rewards())); }

void MultiRewardHardCurrencyPackage::OverrideRewards(const RewardList& rewards) {
    rewards_v2.Collection() = CopyOf(rewards);
}

void MultiRewardHardCurrencyPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("rewards_v2", rewards_v2, {.formerly = {"rewards"}});
}

void MultiRewardHardCurrencyPackageV2::Apply() { ApplyEach(Rewards()); }

RewardList MultiRewardHardCurrencyPackageV2::Rewards() const { return RewardConversionUtility::GetRewards(rewards); }

void MultiRewardHardCurrencyPackageV2::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("rewards", rewards);
}

// The seller must have filled in the count before this, as the bank is told the same number that
// the player receives.
void PiggyBankPackage::Apply() {
    Bank().OnSold(coinReward.count);  // first, as a listener to the coins may fail
    coinReward.Apply();
}
