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

// Notes the SKU that the player is paying for. One that an earlier run left may have been paid for, so it stays noted
// until the store has answered for it, whatever else is bought meanwhile.
class PaymentNote {
  public:
    explicit PaymentNote(const Order& order)
        : place(order.inPayment), sku(order.package->sku), before(place ? place->Get() : "") {}

    void Begin() const {
        if (place) place->Set(sku);
    }
    void OnGiven() const {
        if (place) place->Set(IsLatest() && before != sku ? before : "");
    }
    void OnFailed(bool isAnswered) const {
        if (place && IsLatest()) place->Set(isAnswered && before == sku ? "" : before);
    }

  private:
    bool IsLatest() const { return place->Get() == sku; }

    std::optional<PersistentString> place;
    std::string sku;
    std::string before;
};

// Writes something before the payment begins, as only a write shows that the disk is full.
bool Begin(const PaymentNote& note) {
    const PersistentInt begun("BegunPurchases");
    return KeyValues().Together([&] {
        begun.Set(begun.Get() + 1);
        note.Begin();
    });
}

bool IsTheStoresWord(const PurchaseFailureResult& refusal) {
    using enum PurchaseFailureState;
    const bool isHeard =
        refusal.purchaseState != ConsumeFailed && refusal.purchaseState != SdkFailedAndCanUseFallBackMarket;
    return isHeard && ServiceLocator::Find<Device>().IsOnline();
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
    const PaymentNote note(order);
    if (!order.package->IsFree() && !Begin(note)) {
        note.OnFailed(false);
        ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage({PurchaseFailureState::PurchaseFailed});
        return onFailed();
    }
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    shop.TrySetPrice(*order.package);
    order.package->page = order.page;
    // Set now, as another screen may be open once it is paid.
    order.package->from = order.from.IsKnown() ? order.from : ScreenPlaces::Port();
    const auto give = [rewards = order.rewards, values = order.values, note] {
        for (const SelectableReward& reward : rewards) Shop::Try(reward.reward, [&] { reward.GetReward()->Apply(); });
        for (const StoredValue& value : values) value.Write();
        note.OnGiven();
    };
    shop.Purchase(order.package, {shop, [onGiven](const PurchaseSuccessResult&) { onGiven(); }},
                  {shop,
                   [onFailed, note](const PurchaseFailureResult& result) {
                       note.OnFailed(IsTheStoresWord(result));
                       ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage(result);
                       onFailed();
                   }},
                  {shop, give});
}
