#pragma once

#include "liveops/events/colororder/MasterMindMetaData.h"
#include "liveops/events/common/PackageOnSale.h"

namespace ColorOrder {

class Popup_MasterMindShop;

// Sells pins, as long as the player can use them. They are his with the payment, wherever he is by then.
class MasterMindShopHandler : public Living {
  public:
    using Package = std::shared_ptr<MasterMindShopPackage>;

    MasterMindShopHandler(const MasterMindMetaData& data, Delegate<> onSold);
    static bool MayBringPins(const MasterMindMetaData& data);  // that are being paid for, or were when the game ended

    bool IsOpen() const;
    void OpenPopup();
    void Buy(const Package& package);

  private:
    void OnSold();

    const MasterMindMetaData& data;
    const Delegate<> onSold;
    const PackagesOnSale<MasterMindShopPackage> packages;
    Ref<Popup_MasterMindShop> popup;
};

}  // namespace ColorOrder
