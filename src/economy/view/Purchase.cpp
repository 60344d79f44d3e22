#include "economy/view/Purchase.h"

#include <string>

#include "economy/GameProfiler.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "economy/view/shop/ShopPurchaseFailureMessageUtility.h"
#include "foundation/base/KeyValueStore.h"
#include "runtime/device/Device.h"
#include "shell/framework/Localization.h"
#include "shell/framework/ScreenPlaces.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// Only who writes notices that the disk is full.
bool Begin(const Order& order) {
    const PersistentInt begun("BegunPurchases");
    return ServiceLocator::Find<KeyValueStore>().Together([&] {
        begun.Set(begun.Get() + 1);
        if (order.inPayment) order.inPayment->Set(order.package->sku);
    });
}

// Otherwise what an earlier attempt may have paid for is still open.
bool IsTheStoresWord(const PurchaseFailureResult& refusal) {
    return refusal.purchaseState != PurchaseFailureState::ConsumeFailed && ServiceLocator::Find<Device>().IsOnline();
}

}  // namespace

bool Purchase::Pay(int price, std::string_view reason, const std::function<void()>& give, std::string_view page,
                   Delegate<> onShopped) {
    bool isPaid = false;
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        isPaid = ServiceLocator::Find<GameProfiler>().TrySpend(price, reason);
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
    const std::string open = order.inPayment ? order.inPayment->Get() : "";
    const auto note = [inPayment = order.inPayment](const std::string& sku) {
        if (inPayment) inPayment->Set(sku);
    };
    if (!order.package->IsFree() && !Begin(order)) {
        note(open);
        ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage({PurchaseFailureState::PurchaseFailed});
        return onFailed();
    }
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    shop.TrySetPrice(*order.package);
    order.package->page = order.page;
    order.package->from = order.from.IsKnown() ? order.from : ScreenPlaces::Port();  // it may be paid elsewhere
    const auto give = [rewards = order.rewards, values = order.values, note] {
        for (const SelectableReward& reward : rewards) Shop::Try(reward.reward, [&] { reward.GetReward()->Apply(); });
        for (const StoredValue& value : values) value.Write();
        note("");
    };
    // What the store says of one package tells nothing of another one that is open, or was paid for meanwhile.
    const auto leave = [inPayment = order.inPayment, open, sku = order.package->sku](bool isRefused) {
        if (inPayment && inPayment->Get() == sku) inPayment->Set(isRefused && open == sku ? "" : open);
    };
    shop.Purchase(order.package, {shop, [onGiven](const PurchaseSuccessResult&) { onGiven(); }},
                  {shop,
                   [onFailed, leave](const PurchaseFailureResult& result) {
                       leave(IsTheStoresWord(result));
                       ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage(result);
                       onFailed();
                   }},
                  {shop, give});
}
