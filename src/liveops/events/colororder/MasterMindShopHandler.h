#pragma once

#include "liveops/events/colororder/MasterMindMetaData.h"
#include "liveops/events/common/PackageOnSale.h"

namespace ColorOrder {

class Popup_MasterMindShop;

// Sells pins for as long as the player can use them. He gets them as soon as they are paid for, wherever he is by then.
class MasterMindShopHandler : public Living {
  public:
    using Package = std::shared_ptr<MasterMindShopPackage>;

    MasterMindShopHandler(const MasterMindMetaData& data, Delegate<> onSold);
    // Whether pins are being paid for, or were when the game ended.
    static bool MayBringPins(const MasterMindMetaData& data);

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
