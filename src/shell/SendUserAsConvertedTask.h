#pragma once

#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/Task.h"
#include "server/Events.h"

// Tells the game's server, once for each player, that he has paid for something. If that fails, it is repeated with the
// next purchase or at the next start.
class SendUserAsConvertedTask : public BasicTask {
  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    void OnPurchased(const HardCurrencyPackagePurchaseSuccessEvent& event);
    void SyncConverted();
    void OnGameRestored() { isSent.Set(false); }  // from now on he is another player for the server

    PersistentBool isConverted{"_SendUserAsConvertedTask_isConverted"};
    PersistentBool isSent{"_SendUserAsConvertedTask_isSent"};
    bool isSending = false;
    Hears<HardCurrencyPackagePurchaseSuccessEvent> purchased{*this, &SendUserAsConvertedTask::OnPurchased};
    Hears<CloudServiceDataLoadFinishedEvent> restored{*this, &SendUserAsConvertedTask::OnGameRestored};
};
