#pragma once

#include <memory>
#include <set>
#include <string>

#include "economy/shop/BrisquelShopCenter.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/menu/MenuTask.h"

// If the game was closed while the player paid in the main shop, in the key shop or for his piggy bank, he is asked in
// the main menu whether he has paid. If he has, he buys the same again, and the store hands over what he has already
// paid for. What live events and special offers were selling stays on sale there, so he is only told to buy it again.
class ShopOpenPayment : public virtual Living {
  public:
    ShopOpenPayment();
    // Whether a payment for this SKU was interrupted, and he has not said yet that he has not paid.
    static bool MayBePaid(const HardCurrencyPackage& package);
    // He has the package, has not paid for it, or is asked by its seller.
    static void Forget(const HardCurrencyPackage& package);

  private:
    struct Payment {
        std::shared_ptr<HardCurrencyPackage> package;
        Delegate<> buyAgain;
    };

    void Note(const ShopPackage& package);
    bool IsOpen(const HardCurrencyPackage& package) const;
    Payment Next() const;  // one without a package if there is none
    bool IsDue() const { return Next().package || IsOfferOpen(); }
    bool IsOfferOpen() const;
    void Ask(MenuTurn turn);
    void TellAboutOffers();

    bool wasOfferInterrupted;  // in an earlier run, until he is told
    // The SKUs that he was asked about in this run. If the store cannot be reached, the question stays open, and would
    // keep everything else from opening with the menu.
    std::set<std::string> asked;
    Connection started;
    MenuTask task{MainMenuTasksPriorities::NotificationGiftTask,
                  {*this, &ShopOpenPayment::IsDue},
                  {*this, &ShopOpenPayment::Ask}};
};
