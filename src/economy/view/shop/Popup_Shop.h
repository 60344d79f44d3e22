#pragma once

#include "economy/view/shop/FreeCoins.h"
#include "economy/view/shop/PackagePresenters.h"
#include "economy/view/shop/ShareItems.h"
#include "foundation/base/Hears.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/menu/HudPresentationController.h"

class ShopMoreItem;
struct UpdateGUIEvent;

class Popup_Shop;

// The main shop has laid out its packages. Listeners may put something on top of them.
struct ShopPopupSetupEvent : GameEvent {
    explicit ShopPopupSetupEvent(Popup_Shop& popup) : popup(popup) {}

    Popup_Shop& popup;
};

// The main shop. At first it shows a few packages and a tile. A tap on the tile shows all packages and the free coins.
//
// Open it with ShopPopupCreator::TrySetupMainShop.
class Popup_Shop : public GameState {
  public:
    struct ShopPackagePresenterItem {
        Ref<Node> sceneNode;
        std::shared_ptr<HardCurrencyPackage> package;
    };

    // Replaces the server's choice of the first packages, by their indices in the list. Call it before Setup.
    void SetExternallySetFirstStagePackages(std::vector<int> value) { firstStagePackages = std::move(value); }
    void Setup(std::string_view newGamePage, Delegate<> newUpdateGui);
    void PurchasePackage(const std::shared_ptr<HardCurrencyPackage>& package);

    const std::vector<ShopPackagePresenterItem>& PackagePresenters() const { return packagePresenters; }
    Node& SpecialItemsParentTransform() const { return *specialItemsParentTransform; }
    static RewardList ExtractRewards(const HardCurrencyPackage& package);

    void Back() override;
    void Describe(Fields& field) override;

  private:
    void SetupPackages();
    template <class Presenter, class Package>
    void Add(const Ref<Presenter>& molde, Node& parent, const std::shared_ptr<Package>& package, bool isInFirstStage);
    void CloseFirstStage();
    void OpenSecondStage();
    float AppearOneByOne(const std::vector<Ref<AnimatatedPackage>>& items, float delay);
    void UpdateCoinText() { hudPresentationController->UpdateHud(HudType::Coin); }
    void InitializeShareItem();
    void ShareItemClick();
    void CheckToShowShareOfferPopup();

    std::string gamePage;
    Delegate<> updateGui;
    std::vector<int> firstStagePackages;
    std::vector<Ref<AnimatatedPackage>> firstStageItems;
    std::vector<Ref<AnimatatedPackage>> secondStageItems;
    std::vector<ShopPackagePresenterItem> packagePresenters;

    Ref<ScrollView> packagesScroll;
    Ref<HudPresentationController> hudPresentationController;
    Ref<MainShopBundlePackagePresenter> bundlePackagePresenterMolde;
    Ref<MainShopCoinPackagePresenter> coinPackagePresenterMolde;
    Ref<ShopMoreItem> shopMoreItem;
    Ref<Node> specialItemsParentTransform;
    Ref<Node> coinItemsParentTransform;
    Ref<FreeCoins> freeCoins;
    Ref<ShopShareSegmentItemController> shareFreeCoin;

    Hears<UpdateGUIEvent> guiUpdated{*this, &Popup_Shop::UpdateCoinText};
};
