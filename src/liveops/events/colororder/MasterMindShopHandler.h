#pragma once

#include "liveops/events/colororder/MasterMindMetaData.h"
#include "liveops/events/common/PackageOnSale.h"

namespace ColorOrder {

class Popup_MasterMindShop;

// Sells pins. They are the player's with the payment, wherever he is by then.
class MasterMindShopHandler : public Living {
  public:
    using Package = std::shared_ptr<MasterMindShopPackage>;

    MasterMindShopHandler(const MasterMindMetaData& data, Delegate<> onSold);

    void OpenPopup();
    void Buy(const Package& package);

  private:
    void OnSold();

    const Delegate<> onSold;
    const PackagesOnSale<MasterMindShopPackage> packages;
    Ref<Popup_MasterMindShop> popup;
};

}  // namespace ColorOrder
