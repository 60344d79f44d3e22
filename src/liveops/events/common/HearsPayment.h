#pragma once

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "foundation/base/ServiceLocator.h"

// Reports each package that the player has paid for. The listener is called within the write that gives him the
// package, so what the listener stores is saved together with the purchase. Free packages are not reported.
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
