#include "shell/SendUserAsConvertedTask.h"

#include "economy/shop/HardCurrencyPackage.h"
#include "server/client/BrisquelServerCommunicationService.h"

void SendUserAsConvertedTask::InternalExecute(Delegate<> onComplete, Delegate<>) {
    SyncConverted();
    onComplete();
}

void SendUserAsConvertedTask::OnPurchased(const HardCurrencyPackagePurchaseSuccessEvent& event) {
    if (event.Package.IsFree()) return;
    isConverted.Set(true);
    SyncConverted();
}

void SendUserAsConvertedTask::SyncConverted() {
    if (!isConverted.Get() || isSent.Get() || std::exchange(isSending, true)) return;
    const auto onAnswer = [this](const HttpResponse<>& answer) {
        isSending = false;
        if (answer.IsShowingSuccess()) isSent.Set(true);
    };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().Send(
        BrisquelJWTRequest<>("player/set_converted/", "POST"), {*this, onAnswer});
}
