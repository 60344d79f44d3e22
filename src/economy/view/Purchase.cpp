#include "economy/view/Purchase.h"

#include <string>

#include "economy/GameProfiler.h"
#include "economy/ShopPopupCreator.h"
#include "foundation/base/KeyValueStore.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

bool Purchase::Pay(int price, std::string_view reason, const std::function<void()>& give, std::string_view page,
                   Delegate<> onShopped) {
    bool isPaid = false;
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        isPaid = ServiceLocator::Find<GameProfiler>().TrySpend(price, reason);
        if (isPaid) give();
    });
    if (isPaid) return true;
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto openShop = [&shops, page = std::string(page), onShopped] { shops.TrySetupMainShop(page, onShopped); };
    Popup_ConfirmBox::Tell(Localized("Message/Purchase/NotEnoughCoin"), {shops, openShop});
    return false;
}
