#pragma once

#include "economy/view/shop/ShopPackagePresenter.h"
#include "runtime/interface/Image.h"
#include "ui/rewards/RewardPresentationFactory.h"

inline constexpr float AppearItemDelay = 0.12f;  // seconds between two that appear

class MainShopCoinPackagePresenter : public ShopPackagePresenter<ShopCoinPackage> {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const ShopCoinPackage& package) override;

  private:
    Ref<TextAdapter> coinCountText;
};

// The places that a bundle's card has for rewards. Those that are not in the bundle stay hidden, and so does what
// stands around a count: its picture.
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

// Any rewards, in two rows of cells that are made for them; the coins have a place of their own.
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

// What live events show their packages by.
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

// Free coins for a look at a page of the game's elsewhere.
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
