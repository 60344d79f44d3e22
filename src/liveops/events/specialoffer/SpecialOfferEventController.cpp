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

// Or was when the game ended.
PersistentBool IsInPayment(const SpecialOfferEventMetaData& data, const SpecialOfferEventPackage& package) {
    return PersistentBool(data.GetId() + "_IsInPayment_" + package.identifier);
}

}  // namespace

SpecialOfferEventController::SpecialOfferEventController(const SpecialOfferEventMetaData& data) : data(data) {
    if (data.packages.empty()) throw std::invalid_argument("nothing is on sale");
}

// Whoever was paying when the game ended finds it until the server closes the market: the store hands over what he has
// paid for.
Standing SpecialOfferEventController::StandingOf(const SpecialOfferEventMetaData& data) {
    const auto isOwed = [&](const SpecialOfferEventPackage& package) { return IsInPayment(data, package).Get(); };
    return data.stage < EventLifeTimeStage::Terminated && std::ranges::any_of(data.packages, isOwed)
               ? Standing::Owed
               : Standing::Playing;
}

void SpecialOfferEventController::Open() {
    const auto setUp = [this](Popup_SpecialOfferEventShop& popup) { popup.Setup(*this); };
    const auto open = [this, setUp] { OpenPopupAsync<Popup_SpecialOfferEventShop>(shopLook, {*this, setUp}); };
    ServiceLocator::Find<ShopPopupCreator>().OpenWhenReady(Packages(), {*this, open});
}

PersistentBool SpecialOfferEventController::IsPurchased(const SpecialOfferEventPackage& package) const {
    return PersistentBool(data.GetId() + "_IsPurchased_" + package.identifier);
}

bool SpecialOfferEventController::CanBePurchased(const SpecialOfferEventPackage& package) const {
    return package.canPurchaseMultipleTime || !IsPurchased(package).Get();
}

bool SpecialOfferEventController::IsOnSale(const SpecialOfferEventPackage& package) const {
    return CanBePurchased(package) && (!data.IsOver() || IsInPayment(data, package).Get());
}

// Two packages may go by one name: then only one of them is sold, and the other not while that is being paid for.
void SpecialOfferEventController::Buy(const Package& package, Delegate<> onGiven, Delegate<> onFailed) {
    const auto isBeingPaid = [&](const Package& other) {
        return other->identifier == package->identifier && Purchase::IsInPayment(*other);
    };
    if (!IsOnSale(*package) || std::ranges::any_of(Packages(), isBeingPaid)) return;
    const PersistentBool isInPayment = IsInPayment(data, *package);
    const auto giveUp = [isInPayment, onFailed] {
        isInPayment.Set(false);
        onFailed();
    };
    isInPayment.Set(true);
    Purchase::Buy({.package = package,
                   .values = {IsPurchased(*package).To(true), isInPayment.To(false)},
                   .page = "SpecialOffer",
                   .from = {"OtherShops", "SpecialOffer_Event_" + package->SkuInCamelCase()}},
                  std::move(onGiven), {ServiceLocator::Find<BrisquelShopCenter>(), giveUp});
}

}  // namespace SpecialOffer
