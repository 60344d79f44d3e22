#pragma once

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "foundation/base/ServiceLocator.h"

// Hears of each package that the player pays for, within the write that makes it his: what the listener stores is one
// with the purchase. Free ones are not told of.
//
//     HearsPayment bought{*this, &LobbyViewable::OnBought};
class HearsPayment {
  public:
    template <std::derived_from<Living> Owner>
    HearsPayment(Owner& owner, void (Owner::*onPaid)(const HardCurrencyPackage&))
        : granted(ServiceLocator::Find<BrisquelShopCenter>().OnPurchaseGranted.Connect(
              owner, [&owner, onPaid](const ShopPackage& package) {
                  const Ptr<const HardCurrencyPackage> paid = As<const HardCurrencyPackage>(package);
                  if (paid && !paid->IsFree()) (owner.*onPaid)(*paid);
              })) {}

  private:
    Connection granted;
};
