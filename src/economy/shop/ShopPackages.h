#pragma once

#include "economy/SelectableReward.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "foundation/base/PolymorphicSerializableCollection.h"

template <std::derived_from<Reward> T>
class SingleRewardHardCurrenyPackage : public HardCurrencyPackage {
  public:
    void Apply() override { reward.Apply(); }
    void Describe(Fields& field) {
        HardCurrencyPackage::Describe(field);
        field("reward", reward);
    }

    T reward;
};
class ShopCoinPackage : public SingleRewardHardCurrenyPackage<CoinReward> {};
class KeyShopPackage : public SingleRewardHardCurrenyPackage<KeyReward> {};

// Several rewards, each stored with its kind.
class MultiRewardHardCurrencyPackage : public HardCurrencyPackage {
  public:
    void Apply() override;
    void Describe(Fields& field);

    const RewardList& Rewards() const { return rewards_v2.Collection(); }
    void OverrideRewards(const RewardList& rewards);  // by copies of these

  private:
    PolymorphicSerializableCollection<Reward> rewards_v2;
};
class ShopBundlePackage : public MultiRewardHardCurrencyPackage {};
class DynamicSpecialOfferPackage : public MultiRewardHardCurrencyPackage {};  // on sale for a while

// Several rewards, in the form that the server uses everywhere else. The base of what live events sell.
class MultiRewardHardCurrencyPackageV2 : public HardCurrencyPackage {
  public:
    void Apply() override;
    void Describe(Fields& field);

    RewardList Rewards() const;  // new ones with each call

    std::vector<SelectableReward> rewards;
};

// Sells what the piggy bank holds. The seller takes a copy of it and fills in the number of coins.
class PiggyBankPackage : public HardCurrencyPackage {
  public:
    void Apply() override;  // also takes the coins out of the bank

    CoinReward coinReward;
};
