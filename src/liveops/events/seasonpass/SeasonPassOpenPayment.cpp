#include "liveops/events/seasonpass/SeasonPassOpenPayment.h"

#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "foundation/base/DeviceClock.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenu.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace SeasonPass {

SeasonPassOpenPayment::SeasonPassOpenPayment(SeasonPassEventController& season, const PersistentString& inPayment)
    : season(season),
      inPayment(inPayment),
      task(MainMenuTasksPriorities::SeasonPassSpecialOffers, {*this, &SeasonPassOpenPayment::IsDue},
           {*this, &SeasonPassOpenPayment::Ask}) {
    if (MayBePaid(season.data, inPayment)) package = Find(inPayment.Get());
    if (!package) return;
    const Delegate<> look(*this, &SeasonPassOpenPayment::OnStoreAnswered);
    ServiceLocator::Find<ShopPopupCreator>().ValidateShopOpening(
        look, {*this, [look](ShopPopupCreator::FailureResult) { look(); }});
}

std::shared_ptr<HardCurrencyPackage> SeasonPassOpenPayment::Find(const std::string& sku) {
    const SeasonPassGoldenTicketHandler& ticket = season.ticket;
    if (!season.IsGoldenTicketPurchased() && ticket.Simple()->sku == sku) return ticket.Simple();
    if (!season.IsGoldenTicketPurchased() && ticket.Extra()->sku == sku) return ticket.Extra();
    if (season.badges.EarnedBadgesCount() >= season.steps.MaximumEarningBadgesCount()) return nullptr;
    badges = season.specialOffers.OfferOf(sku);
    ServiceLocator::Find<BrisquelShopCenter>().ReplacePackages("OpenPayment_" + season.data.GetId(), badges.packages);
    return badges.packages.empty() ? nullptr : badges.packages.front();
}

// A player who has bought the other ticket in the meantime needs no second one.
bool SeasonPassOpenPayment::IsOpen() const {
    const bool isWanted = package && !(IsTicket() && season.IsGoldenTicketPurchased());
    return isWanted && package->sku == inPayment.Get() && MayBePaid(season.data, inPayment);
}

// The menu may already be open, so it is told to look for something to show. Three days after the end of the season,
// the store has refunded whatever it could not hand over.
void SeasonPassOpenPayment::OnStoreAnswered() {
    constexpr std::chrono::days Patience(3);
    const DateTime end = DateTime::FromUnixSeconds(season.data.endTime);
    if (package && !ShopPopupCreator::IsValidToOpen(*package) && UtcNow() > end + Patience) package.reset();
    Events().Propagate(LiveOpsAnsweredEvent(), this);
}

// Asks only once, because a player without a network could otherwise never get past the question.
void SeasonPassOpenPayment::OnMenuInFront() {
    const bool isAlone = MainMenu::Instance() && As<MainMenu>(GameManager::Instance()->CurrentPopup());
    if (!isAlone || wasAsked || !IsDue()) return;
    ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    Ask({});
}

bool SeasonPassOpenPayment::IsDue() const {
    return IsOpen() && !Purchase::IsInPayment(*package) && ShopPopupCreator::IsValidToOpen(*package);
}

void SeasonPassOpenPayment::Ask(MenuTurn turn) {
    const std::string name = IsTicket() ? Filled(package->title.GetValue(), season.ticket.Extra()->stepsCountAwarded)
                                        : Localized("UI/SeasonPass/SpecialOffers");
    wasAsked = true;
    turn.End();
    Popup_ConfirmBox::Ask(Localized("UI/SeasonPass/OpenPayment", name), {*this, &SeasonPassOpenPayment::OnAnswer});
}

void SeasonPassOpenPayment::OnAnswer(bool hasPaid) {
    SeasonPassGoldenTicketHandler& ticket = season.ticket;
    const Delegate<> celebrate =
        ForRunning<SeasonPassEventController>([](auto& running) { running.ticket.CelebrateGoldenTicketPurchase(); });
    if (!hasPaid)
        inPayment.Set("");
    else if (package == ticket.Simple())
        ticket.PurchaseSimpleGoldenTicket(ticket.GoldenTicketPage, celebrate);
    else if (package == ticket.Extra())
        ticket.PurchaseExtraGoldenTicket(celebrate);
    else
        season.specialOffers.PurchaseSpecialOffer(badges, 0);
    Events().Propagate(LiveOpsAnsweredEvent(), this);  // the season's end may have waited
}

}  // namespace SeasonPass
