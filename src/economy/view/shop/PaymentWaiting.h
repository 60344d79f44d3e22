#pragma once

#include "economy/shop/BasicShopCenter.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"

// Shows a wait box while the player pays. If the store is silent for long, he is told so and may go on: what he has
// paid for comes with its answer.
class PaymentWaiting : public virtual Living {
  public:
    PaymentWaiting();

  private:
    void Begin(const ShopPackage& package);
    void OnAnswered(const ShopPackage& package);
    void OnSilence();
    void End();

    WaitingScreenController waiting;
    Ref<Popup_ConfirmBox> message;
    Ptr<const ShopPackage> paying;  // for the latest package; only compared, as it may be gone
    Connection started, paid, failed;
};
