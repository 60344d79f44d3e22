/*
 * Opens shops only after purchases are found possible and the prices have been queried, with a
 * wait box on the screen meanwhile. OpenWhenReady reacts to the single answer of
 * ValidateShopOpening: it opens the shop, or passes the failure to the caller's handler or,
 * without one, to HandleFailureResult.
 */
#include "economy/view/shop/ShopPopupCreator.h"

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/PurchasePossibilityChecker.h"
#include "economy/view/shop/Popup_Shop.h"
#include "foundation/base/TimeScheduler.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"

void ShopPopupCreator::TrySetupMainShop(std::string_view page, Delegate<> updateGUIAction) {
    // The page is copied into a string, since the view may no longer be valid when the popup is
    // set up later.
    const auto setUp = [page = std::string(page), updateGUIAction](Popup_Shop& popup) {
        popup.Setup(page, updateGUIAction);
    };
    TryOpenShop<Popup_Shop>({*this, setUp});
}

void ShopPopupCreator::OpenWhenReady(Delegate<> open, Delegate<FailureResult> onFailure) {
    const Ref<Popup_WaitBox> waitBox =
        GameManager::Instance()->OpenPopup<Popup_WaitBox>(Localized("Message/General/Wait")).Get();
    ValidateShopOpening({*this,
                         [waitBox, open] {
                             // If the wait box is gone by now, the answer is dropped and the shop
                             // does not open.
                             if (!waitBox) return;
                             waitBox->Close();
                             open();
                         }},
                        {*this, [waitBox, onFailure](FailureResult result) {
                             if (!waitBox) return;
                             waitBox->Close();
                             if (onFailure)
                                 onFailure(result);
                             else
                                 HandleFailureResult(result);
                         }});
}

void ShopPopupCreator::ValidateShopOpening(Delegate<> onSuccess, Delegate<FailureResult> onFailure) {
    constexpr float TimeoutDelay = 20;
    if (!PurchasePossibilityChecker::IsPurchasePossible()) return onFailure(FailureResult::PurchaseDisabled);
    // Shared by the timeout and both results of the query, so only one of them answers. Prices
    // that arrive after 25 seconds are ignored, as the timeout has answered at 20.
    const FirstAnswer first;
    const auto fail = [first, onFailure](FailureResult result) {
        if (first.Take()) onFailure(result);
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(TimeoutDelay, {*this, [fail] { fail(FailureResult::Timeout); }});
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({*this,
                                                            [first, onSuccess] {
                                                                if (first.Take()) onSuccess();
                                                            }},
                                                           {*this, [fail] { fail(FailureResult::PriceQueryFailure); }});
}

// Disabled purchases bring no message here, while a timeout and a failed query bring the same one.
void ShopPopupCreator::HandleFailureResult(FailureResult failureResult) {
    if (failureResult != FailureResult::PurchaseDisabled)
        Popup_ConfirmBox::Tell(Localized("Message/Shop/InternetRequirment"));
}

void ShopPopupCreator::TellThatNothingIsForSale() { Popup_ConfirmBox::Tell(Localized("Message/Shop/NothingForSale")); }

bool ShopPopupCreator::IsValidToOpen(const HardCurrencyPackage& package) {
    return PurchasePossibilityChecker::IsPurchasePossible() && MoneyUtilities::IsValid(package.price);
}
