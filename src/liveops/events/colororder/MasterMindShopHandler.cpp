/*
 * Opens the pin shop, starts purchases and reports each sale to the owner. The constructor copies
 * the packages from the event data and adds what they need to book their pins on their own.
 * OpenPopup waits until the packages can be shown, then loads and fills the popup; a tap there
 * leads to Buy, and a sale to OnSold.
 */
#include "liveops/events/colororder/MasterMindShopHandler.h"

#include <algorithm>

#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/colororder/MasterMindMainHandler.h"
#include "liveops/events/colororder/Popup_MasterMindShop.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ColorOrder {

namespace {

std::vector<MasterMindShopPackage> PackagesOf(const MasterMindMetaData& data) {
    std::vector<MasterMindShopPackage> packages = data.shopPackages;
    // The event data is const and lacks both values, so they go into the copy. A negative setting
    // counts as 0 pins.
    for (MasterMindShopPackage& package : packages) {
        package.soldBy = data.GetId();
        package.defaultPins = std::max(data.defaultPins, 0);
    }
    return packages;
}

// Buy and MayBringPins must use the same key to find the same payment. Event "a" and sku "b" give
// "a_InPayment_b".
OpenPayments InPayment(const MasterMindMetaData& data, const MasterMindShopPackage& package) {
    return OpenPayments(data.GetId() + "_InPayment_" + package.sku);
}

void TellItIsClosed() { Popup_ConfirmBox::Tell(Localized("MasterMind/Shop/Closed")); }

}  // namespace

MasterMindShopHandler::MasterMindShopHandler(const MasterMindMetaData& data, Delegate<> onSold)
    : data(data), onSold(std::move(onSold)), packages("MasterMind_" + data.GetId(), PackagesOf(data)) {}

bool MasterMindShopHandler::MayBringPins(const MasterMindMetaData& data) {
    return std::ranges::any_of(data.shopPackages, [&data](const MasterMindShopPackage& package) {
        return Purchase::IsInPayment(package) || MayBePaid(data, InPayment(data, package));
    });
}

// After the end, the player may lose his pins by leaving the lobby, so the shop is only open if he can come back.
bool MasterMindShopHandler::IsOpen() const {
    const bool canComeBack = !data.IsOver() || StandingOfMiniGame(data, true) == Standing::Owed;
    // A finished puzzle closes the shop even while the event still runs, because no level is left
    // to use pins on.
    return canComeBack && !MasterMindMainHandler::IsFinished(data);
}

void MasterMindShopHandler::OpenPopup() {
    if (popup) return;
    if (!IsOpen()) return TellItIsClosed();
    const auto setUp = [this](Popup_MasterMindShop& opened) {
        popup = opened;
        opened.Setup(packages.Get(), {*this, &MasterMindShopHandler::Buy});
    };
    const auto open = [this, setUp] {
        OpenPopupAsync<Popup_MasterMindShop>("liveops/colororder/Popup_MasterMindShop", {*this, setUp});
    };
    ServiceLocator::Find<ShopPopupCreator>().OpenWhenReady(packages.Get(), {*this, open});
}

void MasterMindShopHandler::Buy(const Package& package) {
    // The popup may have been open since before the event ended, so this is checked again before a
    // payment starts.
    if (!IsOpen()) return TellItIsClosed();
    Purchase::Buy({.package = package, .page = "MasterMind", .inPayment = InPayment(data, *package)},
                  {*this, &MasterMindShopHandler::OnSold});
}

void MasterMindShopHandler::OnSold() {
    // The popup may be gone by the time the payment is through. The pins are not added here but by
    // the package's Apply.
    if (popup) popup->Close();
    onSold();
}

}  // namespace ColorOrder
