#include "economy/view/shop/PaymentWaiting.h"

#include "economy/shop/BrisquelShopCenter.h"
#include "foundation/base/TimeScheduler.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"

PaymentWaiting::PaymentWaiting() {
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    started = shop.OnPurchaseStarted.Connect(*this, [this](ShopPackage& package) { Begin(package); });
    // Ends before the buyer is told, as he may look for what is open.
    paid = shop.OnPurchaseGranted.Connect(*this, [this](ShopPackage& package) { OnAnswered(package); });
    failed = shop.OnPurchaseFailed.Connect(
        *this, [this](ShopPackage& package, const PurchaseFailureResult&) { OnAnswered(package); });
}

void PaymentWaiting::Begin(const ShopPackage& package) {
    constexpr float LongestWait = 20;  // seconds
    const auto priced = As<const HardCurrencyPackage>(package);
    if (!priced || priced->IsFree()) return;
    paying = package;
    waiting.BegingWaiting();
    ServiceLocator::Find<TimeScheduler>().Schedule(LongestWait, {*this, &PaymentWaiting::OnSilence});
}

// The answer to an earlier payment may come so late that the player waits for the next one already.
void PaymentWaiting::OnAnswered(const ShopPackage& package) {
    if (paying == package) End();
}

void PaymentWaiting::OnSilence() {
    End();
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/Shop/NoAnswerYet"), Localized("UI/General/Ok")};
    message = GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true).Get();
}

void PaymentWaiting::End() {
    if (message) message->Close();
    ServiceLocator::Find<TimeScheduler>().UnSchedule(*this);
    waiting.CloseWaiting();
}
