/*
 * Declares the popup for the pin packages and the presenter for one of them.
 */
#pragma once

#include "economy/view/shop/ShopPackagePresenter.h"
#include "liveops/events/colororder/MasterMindMetaData.h"
#include "shell/framework/GameState.h"

namespace ColorOrder {

class MasterMindShopPackagePresenter : public ShopPackagePresenter<MasterMindShopPackage> {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const MasterMindShopPackage& package) override;

  private:
    Ref<TextAdapter> pinsText;
};

class Popup_MasterMindShop : public GameState {
  public:
    // onClick receives the tapped package as a shared pointer, so the receiver can keep it after
    // the popup has closed.
    void Setup(const std::vector<std::shared_ptr<MasterMindShopPackage>>& packages,
               Delegate<const std::shared_ptr<MasterMindShopPackage>&> onClick);

    void Describe(Fields& field) override;

  private:
    Ref<Node> packageContainer;
    // The template from which ShowPackages fills the container.
    Ref<MasterMindShopPackagePresenter> packageMolde;
};

}  // namespace ColorOrder
