/*
 * Fills the offer popup with one card for each package that is for sale and keeps the cards in
 * step with the market. Setup stores the controller, builds the cards and starts the timer; from
 * then on a tap, the end of a purchase or the timer leads back to UpdateCards. Whether a package
 * is sold or on sale is not kept here but asked of the controller each time. A purchase may end
 * after the popup has gone, so its callbacks look the popup up again.
 */
#include "liveops/events/specialoffer/Popup_SpecialOfferEventShop.h"

#include "economy/shop/BrisquelShopCenter.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/RewardGiving.h"

namespace SpecialOffer {

const Named<Popup_SpecialOfferEventShop, GameState> named("Popup_SpecialOfferEventShop");
const Named<SpecialOfferEventPackagePresenter, Base> namedPresenter("SpecialOfferEventPackagePresenter");

// One way only: nothing in this class takes the banner off again.
void SpecialOfferEventPackagePresenter::SetPurchasedBefore() {
    MultiRewardPackagePresenterV2::SetPurchasedBefore();
    sold->SetActive(true);
}

void SpecialOfferEventPackagePresenter::Describe(Fields& field) {
    MultiRewardPackagePresenterV2::Describe(field);
    field("sold", sold);
    field("buyButton", buyButton);
}

// The market has to be set first, as AddPackages and UpdateCards read it. Call this once for a
// popup, since AddPackages appends to shown and removes nothing.
void Popup_SpecialOfferEventShop::Setup(SpecialOfferEventController& newMarket) {
    market = newMarket;
    title->SetText(market->Data().eventTitle.GetValue());
    AddPackages();
    UpdateCards();
    // Both handlers are in place before the timer starts. The end and the resumption of the timer
    // can share one, because UpdateCards asks the market anew and does not care what has happened.
    remainedTimePresenter->OnTimerFinished = {*this, &Popup_SpecialOfferEventShop::UpdateCards};
    remainedTimePresenter->OnTimerResumed = remainedTimePresenter->OnTimerFinished;
    remainedTimePresenter->StartTimer({market->Data(), &BrisquelEventMetaData::GetRemainedTime});
}

// The packages appear one after the other. If there are only a few, they stand in the middle. A longer row begins with
// the first.
void Popup_SpecialOfferEventShop::AddPackages() {
    constexpr float AppearItemDelay = 0.12f;
    constexpr std::size_t FewestToScroll = 4;
    for (const Package& package : market->Packages()) {
        // A package that is skipped leaves no gap, neither in the row nor in the rhythm of the
        // animations, as the delay follows from the cards shown.
        if (!package->IsForSale()) continue;
        Node& card = shopItemMolde->GetNode().Copy(*packagesScroll->Content());
        const Ref<SpecialOfferEventPackagePresenter> presenter = card.Get<SpecialOfferEventPackagePresenter>().Get();
        presenter->Setup(package, {*this, &Popup_SpecialOfferEventShop::Buy});
        shown.emplace_back(package, presenter);
        presenter->SetActive(true);  // its place is kept from the beginning
        // The card is already counted here, so the first one appears after 0.12 seconds and the
        // third after 0.36.
        DelayCall(Seconds(AppearItemDelay * shown.size()), [presenter] { presenter->PlayAppearAnimation(); });
    }
    // Three cards stand still, four can be scrolled.
    const bool doesScroll = shown.size() >= FewestToScroll;
    packagesScroll->SetEnabled(doesScroll);
    if (!doesScroll) return;
    // The new cards have to be laid out before the position is set, or it would refer to the
    // content as it was without them.
    Layout::Rebuild(*packagesScroll->Content());
    packagesScroll->SetPosition({0, 1});
}

void Popup_SpecialOfferEventShop::Buy(const Package& package) {
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    // Holds the package itself and not the popup, which may be closed by the time the payment is
    // through. The rewards are shown in either case, then without a HUD.
    const auto show = [package] {
        const auto popup = GameManager::Instance()->GetPopup<Popup_SpecialOfferEventShop>();
        if (popup) {
            popup->UpdateCards();
            popup->hudPresentationController->UpdateHud(HudType::Coin);
        }
        Rewards::Show(package->Rewards(), {},
                      {.isPurchase = true, .hud = popup ? popup->hudPresentationController : nullptr});
    };
    const auto update = [] {
        if (const auto popup = GameManager::Instance()->GetPopup<Popup_SpecialOfferEventShop>()) popup->UpdateCards();
    };
    market->Buy(package, {shop, show}, {shop, update});
}

void Popup_SpecialOfferEventShop::UpdateCards() {
    for (const auto& [package, presenter] : shown) {
        // The banner and the button answer different questions. A package without a banner can
        // still have its button switched off, as IsOnSale asks for more than CanBePurchased.
        if (!market->CanBePurchased(*package)) presenter->SetPurchasedBefore();
        presenter->SetOnSale(market->IsOnSale(*package));
    }
}

void Popup_SpecialOfferEventShop::Describe(Fields& field) {
    GameState::Describe(field);
    field("hudPresentationController", hudPresentationController);
    field("packagesScroll", packagesScroll);
    field("title", title);
    field("remainedTimePresenter", remainedTimePresenter);
    field("shopItemMolde", shopItemMolde);
}

}  // namespace SpecialOffer
