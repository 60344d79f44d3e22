/*
 * Declares the shop popup and the card for one of its packages. The card adds wheat and egg texts
 * to the general ShopPackagePresenter.
 */
#pragma once

#include "economy/view/shop/ShopPackagePresenter.h"
#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "shell/framework/GameState.h"

namespace ChickenClicker {

class ChickenClickerShopPackagePresenter : public ShopPackagePresenter<ChickenClickerShopPackage> {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const ChickenClickerShopPackage& package) override;

  private:
    Ref<TextAdapter> wheats;
    Ref<Node> bonus;  // only where the purchase brings eggs, too
    Ref<TextAdapter> eggs;
};

class Popup_ChickenClickerShop : public GameState {
  public:
    using Package = std::shared_ptr<ChickenClickerShopPackage>;

    // A click hands over the same kind of shared pointer as the list holds, so the receiver can
    // keep a package after the popup has closed.
    void Setup(const std::vector<Package>& packages, Delegate<const Package&> onClick);

    void Describe(Fields& field) override;

  private:
    Ref<Node> packageContainer;
    Ref<ChickenClickerShopPackagePresenter> packageMolde;
};

}  // namespace ChickenClicker
