#include "liveops/events/seasonpass/SeasonPassOpenPayment.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/Text.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "server/ITimeManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenu.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace SeasonPass {

SeasonPassOpenPayment::SeasonPassOpenPayment(SeasonPassEventController& season, const OpenPayments& inPayment)
    : season(season),
      inPayment(inPayment),
      task(MainMenuTasksPriorities::SeasonPassSpecialOffers, {*this, &SeasonPassOpenPayment::IsDue},
           {*this, &SeasonPassOpenPayment::Ask}) {
    FindPayments();
}

void SeasonPassOpenPayment::FindPayments() {
    if (!MayBePaid(season.data, inPayment)) return;
    const std::size_t known = payments.size();
    const auto skuOf = [](const Payment& payment) { return payment.package->sku; };
    for (const std::string& sku : Split(inPayment.Get(), "\n")) {
        if (std::ranges::count(payments, sku, skuOf) > 0) continue;
        if (const Payment payment = Find(sku); payment.package) payments.push_back(payment);
    }
    if (payments.size() == known) return;
    const Delegate<> onAnswer(*this, &SeasonPassOpenPayment::OnStoreAnswered);
    ServiceLocator::Find<ShopPopupCreator>().ValidateShopOpening(
        onAnswer, {*this, [onAnswer](ShopPopupCreator::FailureResult) { onAnswer(); }});
}

SeasonPassOpenPayment::Payment SeasonPassOpenPayment::Find(const std::string& sku) const {
    const SeasonPassGoldenTicketHandler& ticket = season.ticket;
    if (!season.IsGoldenTicketPurchased() && ticket.Simple()->sku == sku) return {ticket.Simple()};
    if (!season.IsGoldenTicketPurchased() && ticket.Extra()->sku == sku) return {ticket.Extra()};
    const SeasonPassSpecialOffer badges = season.specialOffers.OfferOf(sku);
    if (badges.packages.empty()) return {};
    const std::string category = "OpenPayment_" + season.data.GetId() + "_" + sku;
    ServiceLocator::Find<BrisquelShopCenter>().ReplacePackages(category, badges.packages);
    return {badges.packages.front(), badges};
}

bool SeasonPassOpenPayment::IsOpen() const {
    return std::ranges::any_of(payments, [this](const Payment& payment) { return IsOpen(payment); });
}

// A player who has bought the other ticket in the meantime needs no second one, and one who has all badges needs no
// more. After the end of the season, the simple ticket only brings the rewards of the steps that he has passed. If it
// brings him nothing, the store refunds him.
bool SeasonPassOpenPayment::IsOpen(const Payment& payment) const {
    const bool hasAllBadges = season.badges.EarnedBadgesCount() >= season.steps.MaximumEarningBadgesCount();
    const bool isWanted = payment.IsForTicket() ? !season.IsGoldenTicketPurchased() : !hasAllBadges;
    const bool isTooLate =
        payment.package == season.ticket.Simple() && season.data.IsSurelyOver() && season.PassedStepsCount() == 0;
    return isWanted && !isTooLate && MayBePaid(season.data, inPayment, *payment.package) && !IsRefunded(payment);
}

// If the store does not sell the package three days after the end of the season, the player cannot get it any more. By
// then the store has refunded him.
bool SeasonPassOpenPayment::IsRefunded(const Payment& payment) const {
    constexpr std::chrono::days RefundTime(3);
    const DateTime end = DateTime::FromUnixSeconds(season.data.endTime);
    const bool isLate = season.data.IsSurelyOver() && ServerTime().GetCurrentServerUTCTime() > end + RefundTime;
    return isLate && hasStoreAnswered && !ShopPopupCreator::IsValidToOpen(*payment.package);
}

// The menu may already be open, so it is told to look for something to show.
void SeasonPassOpenPayment::OnStoreAnswered() {
    hasStoreAnswered = true;
    Events().Propagate(LiveOpsAnsweredEvent(), this);
}

void SeasonPassOpenPayment::OnMenuInFront() {
    const bool isAlone = MainMenu::Instance() && As<MainMenu>(GameManager::Instance()->CurrentPopup());
    if (!isAlone || !IsDue()) return;
    ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    Ask({});
}

// The payment to ask about now, or none while the player is buying something. A menu asks only once about each payment,
// because a player without a network could otherwise never get past the questions.
std::optional<SeasonPassOpenPayment::Payment> SeasonPassOpenPayment::Next() const {
    if (season.ticket.IsInPayment() || season.specialOffers.IsInPayment()) return {};
    const auto isNext = [this](const Payment& payment) {
        return IsOpen(payment) && !asked.contains(payment.package->sku) &&
               ShopPopupCreator::IsValidToOpen(*payment.package);
    };
    const auto next = std::ranges::find_if(payments, isNext);
    if (next == payments.end()) return {};
    return *next;
}

void SeasonPassOpenPayment::Ask(MenuTurn turn) {
    const Payment payment = *Next();
    const std::string name = payment.IsForTicket()
                                 ? Filled(payment.package->title.GetValue(), season.ticket.Extra()->stepsCountAwarded)
                                 : fmt::format("{} ({})", Localized("UI/SeasonPass/SpecialOffers"),
                                               payment.badges.packages.front()->badgeCountAwarded);
    asked.insert(payment.package->sku);
    turn.End();
    const auto answer = [this, payment](bool hasPaid) { OnAnswer(payment, hasPaid); };
    Popup_ConfirmBox::Ask(Localized("Message/Shop/OpenPayment", name), {*this, answer});
}

void SeasonPassOpenPayment::OnAnswer(const Payment& payment, bool hasPaid) {
    SeasonPassGoldenTicketHandler& ticket = season.ticket;
    const Delegate<> celebrate =
        ForRunning<SeasonPassEventController>([](auto& running) { running.ticket.CelebrateGoldenTicketPurchase(); });
    if (!hasPaid)
        inPayment.Remove(*payment.package);
    else if (payment.package == ticket.Simple())
        ticket.PurchaseSimpleGoldenTicket(ticket.GoldenTicketPage, celebrate);
    else if (payment.package == ticket.Extra())
        ticket.PurchaseExtraGoldenTicket(celebrate);
    else
        season.specialOffers.PurchaseSpecialOffer(payment.badges, 0);
    Events().Propagate(LiveOpsAnsweredEvent(), this);  // the season's end may have waited
}

}  // namespace SeasonPass
