/*
 * Sells wheat packages through a popup, and separately turns payments in rials into eggs. Opening
 * goes from OpenPopup, which waits until the shop is ready, to ShowPopup, whose buttons lead
 * through BuyInPopup to Buy. Eggs from payments add up in a stored number until TakeEarnedEggs
 * hands them to the main handler.
 */
#include "liveops/events/chickenclicker/ChickenClickerShopHandler.h"

#include <algorithm>

#include "economy/shop/PurchasePossibilityChecker.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerShop.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

ChickenClickerShopHandler::ChickenClickerShopHandler(const ChickenClickerEventMetaData& data,
                                                     ChickenClickerMainHandler& main)
    : data(data), main(main) {
    // This must be the key under which ChickenClickerMainProfiler stores the wheat, or the two
    // would mean different amounts.
    for (const auto& package : Packages()) package->wheatsKey = KeyOf(data, "main") + "_wheats";
}

void ChickenClickerShopHandler::Buy(const std::shared_ptr<ChickenClickerShopPackage>& package, Delegate<> onGiven) {
    const auto tell = [this, onGiven] {
        main.OnDataChanged.Raise();
        onGiven();
    };
    Purchase::Buy({.package = package, .page = "ChickenClicker"}, {*this, tell});
}

bool ChickenClickerShopHandler::IsAnythingForSale() const {
    return std::ranges::any_of(Packages(), [](const auto& package) { return package->IsForSale(); });
}

bool ChickenClickerShopHandler::ShouldOpen() const {
    // This asks without marking the day, so whoever then opens the shop has to call SetOpened, or
    // the answer stays true.
    return !openedShop.Get() && main.Run().Get() >= data.shopOpenWinStreak && IsAnythingForSale() &&
           PurchasePossibilityChecker::IsPurchasePossible();
}

void ChickenClickerShopHandler::OpenPopup() {
    if (popup) return;
    const auto open = [this] {
        // Decided after the wait, because the store's answers determine what is for sale.
        IsAnythingForSale() ? ShowPopup() : Popup_ConfirmBox::Tell(Localized("ChickenClicker/Shop/Nothing"));
    };
    ServiceLocator::Find<ShopPopupCreator>().OpenWhenReady({*this, open});
}

void ChickenClickerShopHandler::ShowPopup() {
    const auto setUp = [this](Popup_ChickenClickerShop& opened) {
        popup = opened;
        opened.Setup(Packages(), {*this, &ChickenClickerShopHandler::BuyInPopup});
    };
    OpenPopupAsync<Popup_ChickenClickerShop>("liveops/chickenclicker/Popup_ChickenClickerShop", {*this, setUp});
}

void ChickenClickerShopHandler::BuyInPopup(const std::shared_ptr<ChickenClickerShopPackage>& package) {
    const auto close = [this] {
        // The player may have closed the popup before the purchase is through.
        if (popup) popup->Close();
    };
    Buy(package, {*this, close});
}

void ChickenClickerShopHandler::OpenNotEnoughWheats() {
    const auto goOn = [this] {
        // With no packages at all, OpenPopup could merely follow this message with a second one.
        if (!Packages().empty()) OpenPopup();
    };
    Popup_ConfirmBox::Tell(Localized("ChickenClicker/NotEnoughWheats"), {*this, goOn});
}

ChickenClickerPurchaseHandler::ChickenClickerPurchaseHandler(const ChickenClickerEventMetaData& data,
                                                             ChickenClickerMainHandler& main)
    : data(data), main(main) {}

void ChickenClickerPurchaseHandler::OnPaid(const HardCurrencyPackage& package) {
    if (package.price.CurrencyCode() != "IRR") return;
    // Fractions are dropped at each payment: 10,005 rials at 0.5 eggs each add 5,002.
    earnedEggs.Set(earnedEggs.Get() + Whole(package.price.Amount().ToDouble() * data.eggsPerRial));
}

void ChickenClickerPurchaseHandler::TakeEarnedEggs() {
    if (EarnedEggs() <= 0) return;
    // The amount is cleared in the callback, not here, so it stays stored until the main handler
    // applies the reward.
    main.GiveReward(static_cast<double>(EarnedEggs()), [this] { earnedEggs.Set(0); });
}

}  // namespace ChickenClicker
