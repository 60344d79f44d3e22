#include "economy/view/Purchase.h"

#include <string>

#include "economy/GameProfiler.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/view/shop/ShopOpenPayment.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "economy/view/shop/ShopPurchaseFailureMessageUtility.h"
#include "foundation/base/KeyValueStore.h"
#include "runtime/device/Device.h"
#include "shell/framework/Localization.h"
#include "shell/framework/ScreenPlaces.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// Stores that the payment begins. Returns false if the disk is full, as only a write shows that.
bool StoreBeginning(const Order& order) {
    const PersistentInt begun("BegunPurchases");
    return KeyValues().Together([&] {
        begun.Set(begun.Get() + 1);
        if (order.inPayment) order.inPayment->Add(*order.package);
    });
}

}  // namespace

bool Purchase::Pay(int price, std::string_view reason, const std::function<void()>& give, std::string_view page,
                   Delegate<> onShopped) {
    bool isPaid = false;
    KeyValues().Together([&] {
        isPaid = Profile().TrySpend(price, reason);
        if (isPaid) give();
    });
    if (!isPaid) TellOfMissingCoins(page, std::move(onShopped));
    return isPaid;
}

void Purchase::TellOfMissingCoins(std::string_view page, Delegate<> onShopped) {
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto openShop = [&shops, page = std::string(page), onShopped] { shops.TrySetupMainShop(page, onShopped); };
    Popup_ConfirmBox::Tell(Localized("Message/Purchase/NotEnoughCoin"), {shops, openShop});
}

bool Purchase::IsInPayment(const HardCurrencyPackage& package) {
    return ServiceLocator::Find<BrisquelShopCenter>().IsInPayment(package);
}

void Purchase::Buy(const Order& order, Delegate<> onGiven, Delegate<> onFailed) {
    if (IsInPayment(*order.package)) return;
    // An earlier payment may have been interrupted. If the player is asked about it, it stays open until he says that
    // he has not paid, or has the package.
    const bool doesMenuAsk = ShopOpenPayment::MayBePaid(*order.package);
    const bool wasOpen = doesMenuAsk || (order.inPayment && order.inPayment->Has(*order.package));
    const bool staysOpen = doesMenuAsk || (wasOpen && order.isAskedAbout);
    const auto close = [package = order.package, open = order.inPayment] {
        if (open) open->Remove(*package);
        ShopOpenPayment::Forget(*package);
    };
    if (!order.package->IsFree() && !StoreBeginning(order)) {
        if (!wasOpen) close();
        ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage(
            {wasOpen ? PurchaseFailureState::ConsumeFailed : PurchaseFailureState::PurchaseFailed});
        return onFailed();
    }
    // Unless the phone had no network from the beginning, the payment may get through even if its answer is lost. The
    // package then stays open until the store itself has refused it. So does one that was paid for but not handed over.
    const bool mayBePaid = wasOpen || ServiceLocator::Find<Device>().IsOnline();
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    shop.TrySetPrice(*order.package);
    order.package->page = order.page;
    // Set now, as another screen may be open once it is paid.
    order.package->from = order.from.IsKnown() ? order.from : ScreenPlaces::Port();
    const auto give = [rewards = order.rewards, values = order.values, progress = order.progress, close] {
        for (const SelectableReward& reward : rewards) Shop::Try(reward.reward, [&] { reward.GetReward()->Apply(); });
        for (const StoredValue& value : values) value.Write();
        for (const StoredValue& value : progress)
            if (value.number > KeyValues().GetInt(value.key)) value.Write();
        close();
    };
    shop.Purchase(order.package, {shop, [onGiven](const PurchaseSuccessResult&) { onGiven(); }},
                  {shop,
                   [onFailed, wasOpen, staysOpen, mayBePaid, close](const PurchaseFailureResult& result) {
                       const bool isPaid = result.purchaseState == PurchaseFailureState::ConsumeFailed;
                       const bool isOpen = isPaid || staysOpen ||
                                           (mayBePaid && !ShopPurchaseFailureMessageUtility::HasStoreRefused(result));
                       if (!isOpen) close();
                       // The usual message says that he was not charged. That may be wrong then, or if an earlier
                       // payment was interrupted.
                       const bool isUnsure =
                           (isOpen || wasOpen) && result.purchaseState == PurchaseFailureState::PurchaseFailed;
                       ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage(
                           isUnsure ? PurchaseFailureResult{PurchaseFailureState::ConsumeFailed} : result);
                       onFailed();
                   }},
                  {shop, give});
    if (order.isAskedAbout) ShopOpenPayment::Forget(*order.package);  // its seller asks
}
