#pragma once

#include "economy/view/shop/ShopPackagePresenter.h"
#include "runtime/interface/Image.h"
#include "ui/rewards/RewardPresentationFactory.h"

inline constexpr float AppearItemDelay = 0.12f;  // seconds between two items that appear

class MainShopCoinPackagePresenter : public ShopPackagePresenter<ShopCoinPackage> {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const ShopCoinPackage& package) override;

  private:
    Ref<TextAdapter> coinCountText;
};

// The places on a bundle's card for its rewards. Places without a reward stay hidden, together with the picture around
// the count.
class BundleContent {
  public:
    struct MultiRewardPackageItemContent {
        void Describe(Fields& field);
        void Show(const std::string& amount);

        Ref<TextAdapter> amountText;
        Ref<Node> rootObject;
    };
    void Show(const RewardList& rewards);
    void Describe(Fields& field);

  private:
    void ShowReward(const Reward& reward);

    std::vector<Ref<TextAdapter>> boosterCountTexts;
    Ref<TextAdapter> coinCountText;
    MultiRewardPackageItemContent hammerPowerUpItem;
    MultiRewardPackageItemContent handPowerUpItem;
    MultiRewardPackageItemContent infinityLifeItem;
};

template <std::derived_from<MultiRewardHardCurrencyPackage> T>
class MultiRewardPackagePresenter : public ShopPackagePresenter<T> {
  public:
    void Describe(Fields& field) override {
        ShopPackagePresenter<T>::Describe(field);
        content.Describe(field);
    }

  protected:
    void InternalSetup(const T& package) override { content.Show(package.Rewards()); }

  private:
    BundleContent content;
};

class MainShopBundlePackagePresenter : public MultiRewardPackagePresenter<ShopBundlePackage> {};

// Shows any rewards in two rows of cells. The coins have a place of their own.
class RewardRows {
  public:
    void Show(const RewardList& rewards);
    void Describe(Fields& field);

  private:
    Ref<Node> rewardPresenterCellMolde;
    Ref<Node> rewardsParentTopRow;
    Ref<Node> rewardsParentBottomRow;
    Ref<TextAdapter> coinCountText;
    Ref<Image> coinRewardImage;
    RewardList shown;  // their pictures refer to them
};

// Shows the packages of live events.
template <std::derived_from<MultiRewardHardCurrencyPackageV2> T>
class MultiRewardPackagePresenterV2 : public ShopPackagePresenter<T> {
  public:
    void Describe(Fields& field) override {
        ShopPackagePresenter<T>::Describe(field);
        rows.Describe(field);
    }

  protected:
    void InternalSetup(const T& package) override { rows.Show(package.Rewards()); }

  private:
    RewardRows rows;
};

// Offers free coins for visiting one of the game's pages on the web.
class SocialMediaPackagePresenter : public AnimatatedPackage {
  public:
    void Setup(int coinCount, Delegate<> newClickAction);
    void OnClick() { clickAction(); }
    void DisableReward();

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> coinCountText;
    Ref<Node> coinObject;
    Delegate<> clickAction;
};
