#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/common/HearsPayment.h"
#include "liveops/events/common/PackageOnSale.h"

namespace ChickenClicker {

class Popup_ChickenClickerShop;

// Sells wheat for money.
class ChickenClickerShopHandler : public Living {
  public:
    ChickenClickerShopHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main);

    const std::vector<std::shared_ptr<ChickenClickerShopPackage>>& Packages() const { return packages.Get(); }
    void Buy(const std::shared_ptr<ChickenClickerShopPackage>& package, Delegate<> onGiven);

    void OpenPopup();            // or tells the player that there is nothing for sale
    void OpenNotEnoughWheats();  // tells the player, and then leads to the shop

    // After a long run of wins, the shop opens by itself in the lobby, once a day. It then does not wait for prices.
    bool ShouldOpen() const;
    void SetOpened() const { openedShop.Set(true); }
    void ShowPopup();

  private:
    bool IsAnythingForSale() const;  // as far as the store has answered
    void BuyInPopup(const std::shared_ptr<ChickenClickerShopPackage>& package);
    void OnNewDay() { openedShop.Set(false); }

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    const PersistentBool openedShop{KeyOf(data, "shop") + "_openedShop"};
    Ref<Popup_ChickenClickerShop> popup;
    const PackagesOnSale<ChickenClickerShopPackage> packages{"ChickenClicker_" + data.GetId(), data.shopPackages};
    const Connection newDay = main.OnNewDay.Connect(*this, &ChickenClickerShopHandler::OnNewDay);
};

// Whatever the player pays for in the game also brings eggs. They wait until he opens the lobby.
class ChickenClickerPurchaseHandler : public Living {
  public:
    ChickenClickerPurchaseHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main);

    std::int64_t EarnedEggs() const { return earnedEggs.Get(); }
    void TakeEarnedEggs();

  private:
    void OnPaid(const HardCurrencyPackage& package);

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    const PersistentLong earnedEggs{KeyOf(data, "purchase") + "_earnedEggs"};
    const HearsPayment paid{*this, &ChickenClickerPurchaseHandler::OnPaid};
};

}  // namespace ChickenClicker
