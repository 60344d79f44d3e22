/*
 * Picks the message for a failed purchase and shows it in a box, and decides whether the failure
 * counts as a refusal by the store.
 */
#include "economy/view/shop/ShopPurchaseFailureMessageUtility.h"

#include "runtime/device/Device.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

std::string_view TermOf(PurchaseFailureState state) {
    switch (state) {
        case PurchaseFailureState::PurchaseFailed:
            return "Message/Shop/FailedPurchase";
        case PurchaseFailureState::ConsumeFailed:
            return "Message/Shop/IncompletePurchase";
        case PurchaseFailureState::PurchaseFailedWithMoneyReturnPromise:
            return "Message/Shop/PurchaseFailedWithMoneyReturnPromise";
        // An empty term means there is nothing to tell, and then no box opens.
        default:
            return "";
    }
}

}  // namespace

void ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage(const PurchaseFailureResult& result) {
    const std::string_view term = TermOf(result.purchaseState);
    if (!term.empty()) Popup_ConfirmBox::Tell(Localized(term));
}

bool ShopPurchaseFailureMessageUtility::HasStoreRefused(const PurchaseFailureResult& result) {
    using enum PurchaseFailureState;
    // The two excluded states give false whatever the connection. All other states count as a
    // refusal, but only while the device is online: PurchaseFailed gives false when it is offline.
    const bool isRefusal =
        result.purchaseState != ConsumeFailed && result.purchaseState != SdkFailedAndCanUseFallBackMarket;
    return isRefusal && ServiceLocator::Find<Device>().IsOnline();
}
