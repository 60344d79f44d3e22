/*
 * Runs a special offer: it opens the shop popup from the menu button, decides what can be bought,
 * and starts purchases. What was bought and what is being paid for is stored under keys made of
 * the event's id and the package's identifier, so it can be read from the data alone. The popup
 * asks CanBePurchased and IsOnSale for its cards and calls Buy, which checks again before it
 * starts a payment.
 */
#include "liveops/events/specialoffer/SpecialOfferEventController.h"

#include <algorithm>

#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/specialoffer/Popup_SpecialOfferEventShop.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace SpecialOffer {

namespace {

const LiveEvent<SpecialOfferEventMetaData, SpecialOfferEventController> specialOffer(
    "Zoror3.LiveOps.SpecialOffer.Data.SpecialOfferEventMetaData",
    "Zoror3.LiveOps.SpecialOffer.Game.SpecialOfferEventRoot");

// For an event "A" and a package "p1", the key is "A_InPayment_p1".
OpenPayments InPayment(const SpecialOfferEventMetaData& data, const SpecialOfferEventPackage& package) {
    return OpenPayments(data.GetId() + "_InPayment_" + package.identifier);
}

}  // namespace

// An event without packages is refused here, before anyone can open an empty shop.
SpecialOfferEventController::SpecialOfferEventController(const SpecialOfferEventMetaData& data) : data(data) {
    if (data.packages.empty()) throw std::invalid_argument("'packages' is empty");
}

// Needs no controller, only the data. A single package that may have been paid for is enough to
// make the event Owed.
Standing SpecialOfferEventController::StandingOf(const SpecialOfferEventMetaData& data) {
    const auto isOwed = [&](const auto& package) { return MayBePaid(data, InPayment(data, package), package); };
    return std::ranges::any_of(data.packages, isOwed) ? Standing::Owed : Standing::Playing;
}

void SpecialOfferEventController::Open() {
    // Two waits in a row: first the packages have to be ready, then the popup is loaded, and only
    // then does Setup run on it.
    const auto setUp = [this](Popup_SpecialOfferEventShop& popup) { popup.Setup(*this); };
    const auto open = [this, setUp] { OpenPopupAsync<Popup_SpecialOfferEventShop>(shopLook, {*this, setUp}); };
    ServiceLocator::Find<ShopPopupCreator>().OpenWhenReady(Packages(), {*this, open});
}

PersistentBool SpecialOfferEventController::IsPurchased(const SpecialOfferEventPackage& package) const {
    return PersistentBool(data.GetId() + "_IsPurchased_" + package.identifier);
}

bool SpecialOfferEventController::CanBePurchased(const SpecialOfferEventPackage& package) const {
    // The stored mark is not even looked at if the package can be bought repeatedly.
    return package.canPurchaseMultipleTime || !IsPurchased(package).Get();
}

bool SpecialOfferEventController::IsOnSale(const SpecialOfferEventPackage& package) const {
    return CanBePurchased(package) && StaysForSale(data, InPayment(data, package), package);
}

// If two packages have the same identifier, only one can be bought, and neither while the other is being paid for.
void SpecialOfferEventController::Buy(const Package& package, Delegate<> onGiven, Delegate<> onFailed) {
    const auto isBeingPaid = [&](const Package& other) {
        return other->identifier == package->identifier && Purchase::IsInPayment(*other);
    };
    // A refusal is silent: neither onGiven nor onFailed is called.
    if (!IsOnSale(*package) || std::ranges::any_of(Packages(), isBeingPaid)) return;
    Purchase::Buy({.package = package,
                   .values = {IsPurchased(*package).To(true)},
                   .page = "map",
                   .from = {"OtherShops", "SpecialOffer_Event_" + package->SkuInCamelCase()},
                   .inPayment = InPayment(data, *package)},
                  std::move(onGiven), std::move(onFailed));
}

}  // namespace SpecialOffer
