#pragma once

#include <memory>
#include <string>

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/OpenPayments.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/menu/MenuTask.h"

// If the game was closed while the player paid in the main shop, in the key shop or for his piggy bank, he is asked in
// the main menu whether he has paid. If he has, he buys the same again, and the store hands over what he has already
// paid for. Live events and special offers see to their own packages.
class ShopOpenPayment : public virtual Living {
  public:
    ShopOpenPayment();

  private:
    struct Payment {
        std::shared_ptr<HardCurrencyPackage> package;
        std::string name;
        Delegate<> buyAgain;
    };

    void Note(const ShopPackage& package);
    void Forget(const ShopPackage& package);
    bool IsOpen(const HardCurrencyPackage& package) const;
    Payment Next() const;  // one without a package if there is none
    bool IsDue() const { return Next().package != nullptr; }
    void Ask(MenuTurn turn);

    const OpenPayments inPayment{"PackagesInPayment"};
    Connection started, paid, failed;
    MenuTask task{MainMenuTasksPriorities::NotificationGiftTask,
                  {*this, &ShopOpenPayment::IsDue},
                  {*this, &ShopOpenPayment::Ask}};
};
