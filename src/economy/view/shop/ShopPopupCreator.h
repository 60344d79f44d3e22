#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "economy/shop/HardCurrencyPackage.h"
#include "shell/framework/GameManager.h"

// Opens the game's shops once it is known that purchases are possible and what the packages cost. Until then the player
// sees a wait box. If that is closed, he no longer wants the shop.
//
//     shops.TryOpenShop<Popup_KeyShop>({*this, [](Popup_KeyShop& popup) { popup.Setup("map", {}); }});
class ShopPopupCreator : public virtual Service {
  public:
    enum class FailureResult { PurchaseDisabled = 0, PriceQueryFailure = 1, Timeout = 2 };

    // `page` tells where the player comes from. `updateGUIAction` is called after each purchase.
    virtual void TrySetupMainShop(std::string_view page, Delegate<> updateGUIAction);

    // Nothing opens if the owner of `onOpen` is gone by then. Without an `onFailure`, the player is told that he needs
    // the internet.
    template <class T>
    void TryOpenShop(Delegate<T&> onOpen, Delegate<FailureResult> onFailure = {}) {
        TryOpen(onOpen, onFailure, [] { return GameManager::Instance()->OpenPopup<T>(); });
    }
    template <class T>
    void TryOpenShopByPath(std::string_view relativePath, Delegate<T&> onOpen, Delegate<FailureResult> onFailure = {}) {
        TryOpen(onOpen, onFailure,
                [path = std::string(relativePath)] { return GameManager::Instance()->OpenPopupByPath<T>(path); });
    }

    // The same for anything that is opened in another way.
    void OpenWhenReady(Delegate<> open, Delegate<FailureResult> onFailure = {});
    // The same for a shop that sells these packages. If none of them has a price, it stays closed and the player is
    // told.
    template <std::derived_from<HardCurrencyPackage> Package>
    void OpenWhenReady(const std::vector<std::shared_ptr<Package>>& packages, Delegate<> open) {
        const auto openUnlessEmpty = [packages, open] {
            if (std::ranges::any_of(packages, [](const auto& package) { return package->IsForSale(); })) return open();
            if (open) TellThatNothingIsForSale();
        };
        OpenWhenReady({*this, openUnlessEmpty});
    }
    // Asks for prices and calls one of the two delegates once, after 20 seconds at the latest.
    void ValidateShopOpening(Delegate<> onSuccess, Delegate<FailureResult> onFailure);
    static void HandleFailureResult(FailureResult failureResult);
    static bool IsValidToOpen(const HardCurrencyPackage& package);

    int timesMainShopClosedOnTheMap = 0;  // in this run

  private:
    static void TellThatNothingIsForSale();

    template <class T, class Open>
    void TryOpen(Delegate<T&> onOpen, Delegate<FailureResult> onFailure, Open open) {
        OpenWhenReady({*this,
                       [onOpen, open] {
                           if (!onOpen) return;
                           if (const Ptr<T> popup = open()) onOpen(*popup);
                       }},
                      onFailure);
    }
};
