/*
 * Runs a newspaper that shows its first page free and opens the others after one purchase. Whether
 * it is bought decides in Page and CanTurnTo what can be read, and TurnTo stores how far the
 * player has come. StandingOf works from the event's data alone, without a controller, and keeps
 * the event owed while a payment is open or a bought newspaper is unread. A purchase ends in
 * TellOfPurchase, which also refreshes the popup if it is open.
 */
#include "liveops/events/booklet/NewspaperEventController.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "economy/view/Purchase.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/events/booklet/Popup_NewspaperMain.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace Booklet {

namespace {

const LiveEvent<NewspaperEventMetaData, NewspaperEventController> newspaper(
    "Zoror3.LiveOps.Booklet.Newspaper.NewspaperEventMetaData", "Zoror3.LiveOps.Booklet.Newspaper.NewspaperEventRoot",
    {.onlyOneOf = "Newspaper", .whileTwo = WhileTwo::TheLatestEndedPlays});

void RefreshPopup() {
    if (const auto popup = GameManager::Instance()->GetPopup<Popup_NewspaperMain>()) popup->ShowPage();
}

void TellOfPurchase() {
    AnalyticsManager::SendEvent(Fact("Newspaper:Purchased"));
    Popup_ConfirmBox::Tell(Localized("Booklet/Newspaper/UI/NewspaperPurchased"),
                           {ServiceLocator::Find<BrisquelShopCenter>(), RefreshPopup});
}

}  // namespace

NewspaperEventController::NewspaperEventController(const NewspaperEventMetaData& data)
    : BookletEventController(data, BookletType::Newspaper),
      stored(data),
      package("Newspaper_" + data.GetId(), data.newspaperShopPackage) {}

// A newspaper that was paid for can be read to its end, even if the payment or the player comes late.
Standing NewspaperEventController::StandingOf(const NewspaperEventMetaData& data) {
    // An open payment counts as well as a finished one, because the newspaper may still become the
    // player's.
    const bool isInPayment = Purchase::IsInPayment(data.newspaperShopPackage) ||
                             MayBePaid(data, NewspaperProfiler(data).inPayment, data.newspaperShopPackage);
    return IsUnread(data) || isInPayment ? Standing::Owed : Standing::Playing;
}

bool NewspaperEventController::IsUnread(const BookletEventMetaData& data) {
    const NewspaperProfiler stored(data);
    const int page = std::max(stored.lastVisitedStep.Get(-1), 0);
    // With four steps, page 3 is the end. A newspaper of one step is at its end from the start, so
    // buying it does not make it unread. The signed std::ssize keeps the comparison with page free
    // of a conversion to unsigned.
    const bool isAtEnd = !data.steps.empty() && page >= std::ssize(data.steps) - 1;
    return stored.isBought.Get() && !stored.isReadToEnd.Get() && !isAtEnd;
}

int NewspaperEventController::Page() const {
    // Without a purchase this is page 0, whatever is stored. The clamp also turns the initial -1
    // into 0.
    return IsBought() ? std::clamp(stored.lastVisitedStep.Get(-1), 0, LastStep()) : 0;
}

bool NewspaperEventController::CanTurnTo(int page) const { return IsBought() && page >= 0 && page <= LastStep(); }

void NewspaperEventController::TurnTo(int page) {
    if (!CanTurnTo(page)) return;
    KeyValues().Together([this, page] {
        stored.lastVisitedStep.Set(page);
        // Kept apart from the last visited page, so that turning back from the end does not make
        // the newspaper unread again.
        if (page == LastStep()) stored.isReadToEnd.Set(true);
    });
}

void NewspaperEventController::Open(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_NewspaperMain& popup) {
        ReportOpened();
        popup.Setup(*this);
        turn.End();
    };
    OpenPopupAsync<Popup_NewspaperMain>("liveops/newspaper/Popup_NewspaperMain", {*this, setUp});
}

void NewspaperEventController::Buy() {
    if (!CanBuy()) return;
    // The values are not written here but handed over with the payment: the newspaper becomes
    // bought, and reading starts at page 0.
    Purchase::Buy({.package = package.Get(),
                   .values = {stored.isBought.To(true), stored.lastVisitedStep.To(0)},
                   .page = "Newspaper",
                   .inPayment = stored.inPayment},
                  {ServiceLocator::Find<BrisquelShopCenter>(), TellOfPurchase});
}

void NewspaperEventController::Debug_BuyNewsPaper() {
    // Writes the same two values that Buy hands to Purchase::Buy; a change to one belongs in the
    // other.
    KeyValues().Together([this] {
        stored.isBought.Set(true);
        stored.lastVisitedStep.Set(0);
    });
    TellOfPurchase();
}

}  // namespace Booklet
