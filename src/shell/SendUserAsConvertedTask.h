#pragma once

#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/Task.h"
#include "server/Events.h"

// Tells the game's server, once in a player's life, that he has paid for something. What could not be told is told
// again with the next purchase or at the next start.
class SendUserAsConvertedTask : public BasicTask {
  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    void OnPurchased(const HardCurrencyPackagePurchaseSuccessEvent& event);
    void SyncConverted();
    void OnGameRestored() { isSent.Set(false); }  // for the server he is another player from now on

    PersistentBool isConverted{"_SendUserAsConvertedTask_isConverted"};
    PersistentBool isSent{"_SendUserAsConvertedTask_isSent"};
    bool isSending = false;
    Hears<HardCurrencyPackagePurchaseSuccessEvent> purchased{*this, &SendUserAsConvertedTask::OnPurchased};
    Hears<CloudServiceDataLoadFinishedEvent> restored{*this, &SendUserAsConvertedTask::OnGameRestored};
};
