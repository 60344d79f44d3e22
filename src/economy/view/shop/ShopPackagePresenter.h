#pragma once

#include "economy/shop/ShopPackages.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Animator.h"
#include "ui/TextAdapter.h"

// An item of a shop that appears and disappears with an animation.
class AnimatatedPackage : public Base {
  public:
    void PlayAppearAnimation() { animator->Trigger("Appear"); }
    void PlayHideAnimation() { animator->Trigger("Hide"); }
    void SetActive(bool value) { GetNode().SetActive(value); }

    void Describe(Fields& field) override;

  private:
    Ref<Animator> animator;
};

// The package's price as text.
std::string PriceTextOf(const HardCurrencyPackage& package);

// The part that all packages show in the same way.
class HardCurrencyPackagePresenter : public AnimatatedPackage {
  public:
    virtual void OnClick() = 0;
    virtual void SetPurchasedBefore();  // for packages that can be bought only once

    void Describe(Fields& field) override;

  protected:
    void Show(const HardCurrencyPackage& package);
    void SetupTag(std::string_view tag);

  private:
    void ShowPreviousPrice(bool isThereOne);

    float unusedPriceHeight = 0;  // the price is either centred or below the former one; this is the height not in use
    std::vector<Ref<Node>> iconSceneNodes;
    Ref<LocalText> titleText;
    Ref<LocalText> priceText;
    Ref<LocalText> tagText;
    Ref<Node> tagTextParentSceneNode;
    Ref<TextAdapter> previousPriceText;
    Ref<Node> previousPriceContainer;
    Ref<Button> purchaseButton;
};

// A package in a shop, with the button that sells it:
//
//     class MainShopCoinPackagePresenter : public ShopPackagePresenter<ShopCoinPackage> {
//         void InternalSetup(const ShopCoinPackage& package) override;
template <std::derived_from<HardCurrencyPackage> T>
class ShopPackagePresenter : public HardCurrencyPackagePresenter {
  public:
    void Setup(std::shared_ptr<T> newPackage, Delegate<const std::shared_ptr<T>&> newClickAction) {
        package = std::move(newPackage);
        clickAction = std::move(newClickAction);
        Show(*package);
        InternalSetup(*package);
    }
    void OnClick() override { clickAction(package); }

  protected:
    virtual void InternalSetup(const T& package) = 0;

  private:
    std::shared_ptr<T> package;
    Delegate<const std::shared_ptr<T>&> clickAction;
};
