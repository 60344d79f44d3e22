/*
 * Puts the season's two ticket packages on sale, has one of them paid for and then turns on what
 * the ticket brings. BuyTicket() hands the payment the stored values to change: that the ticket is
 * owned, how many steps are owed and which story comes next. GoToGoldenTicketIsPurchasedMode()
 * works from those stored values, so a handler that did not start the payment can finish the job.
 * It passes the owed steps first and then refreshes the other parts of the season.
 */
#include "liveops/events/seasonpass/SeasonPassGoldenTicketHandler.h"

#include <algorithm>

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"
#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/SeasonPassTutorial.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace SeasonPass {

SeasonPassGoldenTicketHandler::SeasonPassGoldenTicketHandler(SeasonPassEventController& season)
    : season(season),
      simple(std::make_shared<SeasonPassSimpleGoldenTicketShopPackage>(season.data.simpleGoldenTicketShopPackage)),
      extra(std::make_shared<SeasonPassExtraGoldenTicketShopPackage>(season.data.extraGoldenTicketShopPackage)),
      tutorial(LoadTutorial(season.data.Look("ShopTutorial"))) {
    // With a ticket nothing is put on sale, but both packages already exist, so Simple() and
    // Extra() can still be used.
    if (season.IsGoldenTicketPurchased()) return;
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    shop.ReplacePackages<HardCurrencyPackage>("GoldenTicket_" + season.data.GetId(), {simple, extra});
    shop.QueryPrices({}, {});
}

// Days are rounded down and compared with `<`: with a maximum of 3, the offer shows at 2 days 23
// hours but not at exactly 3 days. Both step limits are inclusive. The debug switch skips all of
// these conditions.
bool SeasonPassGoldenTicketHandler::ShouldShowExtraGoldenTicketOffer() const {
    const int passed = season.steps.GetLastPassedStepIndex();
    const auto daysLeft = std::chrono::floor<std::chrono::days>(season.data.GetRemainedTime());
    return isExtraForced ||
           (daysLeft.count() < extra->maximumRemainigDaysForShowingToUser &&
            passed >= extra->mininumStepForShowingToUser && passed <= extra->maximumStepForShowingToUser);
}

void SeasonPassGoldenTicketHandler::OpenPurchasePopup() {
    if (season.IsGoldenTicketPurchased() || season.data.IsOver()) return;
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto setUp = [this](Popup_SeasonPassGoldenTicketShop& popup) {
        popup.Setup(season);
        ResetTutorialsOnce(tutorial);
        tutorial.TryStartTutorials();
    };
    const auto open = [this, setUp] {
        OpenPopupAsync<Popup_SeasonPassGoldenTicketShop>(season.data.Look("Popup_SeasonPassGoldenTicketShop"),
                                                         {*this, setUp});
    };
    // The popup is opened from the `open` callback, not here, so this method returns without
    // waiting for it.
    shops.OpenWhenReady(std::vector<std::shared_ptr<HardCurrencyPackage>>{simple, extra}, {*this, open});
}

void SeasonPassGoldenTicketHandler::PurchaseExtraGoldenTicket(Delegate<> onPurchased) {
    BuyTicket(extra, extra->stepsCountAwarded, GoldenTicketPage, std::move(onPurchased));
}

// The stories for players with a ticket begin with the first step, so `lastShownScenario` is reset.
void SeasonPassGoldenTicketHandler::BuyTicket(const std::shared_ptr<HardCurrencyPackage>& package, int passedSteps,
                                              std::string_view page, Delegate<> onPurchased) {
    // A second tap on the package that is being paid for is ignored silently. After this line,
    // IsInPayment() can only be true because of the other package, and then the player is told to
    // wait.
    if (season.IsGoldenTicketPurchased() || Purchase::IsInPayment(*package)) return;
    if (IsInPayment()) return Popup_ConfirmBox::Tell(Localized("Message/Shop/NoAnswerYet"));
    const SeasonPassProfiler& stored = season.stored;
    // The caller's callback runs before the event, so listeners hear of the ticket after the
    // caller has reacted to it.
    const auto onGiven = [onPurchased, &ticket = TypeOf(*package)] {
        onPurchased();
        Events().Propagate(SeasonPassGoldenTicketPurchasedEvent(ticket));
    };
    // The owed steps travel with the ticket itself: 0 for the simple package, `stepsCountAwarded`
    // for the extra one. The last argument looks up the running season instead of capturing this
    // handler, which may be replaced during the payment.
    Purchase::Buy({.package = package,
                   .values = {stored.isGoldenTicketPurchased.To(true), stored.owedSteps.To(passedSteps),
                              stored.lastShownScenario.To(-1)},
                   .page = std::string(page),
                   .inPayment = stored.ticketInPayment,
                   .isAskedAbout = true},  // by SeasonPassOpenPayment
                  {ServiceLocator::Find<BrisquelShopCenter>(), onGiven},
                  ForRunning<SeasonPassEventController>([](auto& running) { running.openTicket.FindPayments(); }));
}

bool SeasonPassGoldenTicketHandler::IsInPayment() const {
    return Purchase::IsInPayment(*simple) || Purchase::IsInPayment(*extra);
}

// Celebrates in the popup that sold the ticket, if it is still open.
void SeasonPassGoldenTicketHandler::CelebrateGoldenTicketPurchase() {
    using Shop = Popup_SeasonPassGoldenTicketShop;
    if (const Ptr<Shop> shop = GameManager::Instance()->GetPopup<Shop>()) return shop->ShowCelebration();
    // Comes before the popup is set up, so that Setup() meets a season whose owed steps are
    // already passed.
    GoToGoldenTicketIsPurchasedMode();
    const auto celebrate = [this](Shop& shop) {
        shop.Setup(season);
        shop.ShowCelebration();
    };
    OpenPopupAsync<Shop>(season.data.Look("Popup_SeasonPassGoldenTicketShop"), {*this, celebrate});
}

// Unlike a sale, this propagates no purchase event and leaves `owedSteps` and `lastShownScenario`
// as they are.
void SeasonPassGoldenTicketHandler::MarkGoldenTicketAsPurchased() {
    season.stored.isGoldenTicketPurchased.Set(true);
    GoToGoldenTicketIsPurchasedMode();
}

void SeasonPassGoldenTicketHandler::GoToGoldenTicketIsPurchasedMode() {
    // Without a ticket `isTurnedOn` stays false, so OnMenuInFront() tries again the next time.
    // Repeated calls pass no step twice, because PassOwedSteps() clears the debt.
    if (!season.IsGoldenTicketPurchased()) return;
    isTurnedOn = true;
    // Must precede UpdateSteps(), which would otherwise work with the badge count from before the
    // owed steps.
    PassOwedSteps();
    season.gameplay.PermitBonusExplosiveTiles();
    season.extraLife.ApplyExtraLifeCapacity();
    season.steps.UpdateSteps();
    season.banners.Remove();
}

void SeasonPassGoldenTicketHandler::PassOwedSteps() {
    // Limits the debt to the number of steps in the season: 40 owed steps in a season of 30 count
    // as 30.
    const int owed = std::min(season.stored.owedSteps.Get(), static_cast<int>(season.steps.GetSteps().size()));
    if (owed <= 0) return;
    // The debt and the badges change in one group. A debt cleared alone would lose the paid steps,
    // and badges added alone would pass them again. If all steps are passed already, the debt is
    // still cleared.
    KeyValues().Together([this, owed] {
        season.stored.owedSteps.Set(0);
        if (season.steps.AreAllStepsPassed()) return;
        // Badges collected towards the next step are counted in, not added on top. With last
        // passed index 4 and 10 owed steps the target is index 14; if that takes 150 badges and
        // the player has 47, he gets 103.
        const int total = SeasonPassBadgeCountUtility::ConvertStepIndexToTotalBadgesCount(
            season.steps.GetSteps(), season.steps.GetLastPassedStepIndex() + owed);
        season.badges.IncreaseEarnedBadgesCount(total - season.badges.EarnedBadgesCount());
    });
}

void SeasonPassGoldenTicketHandler::Debug_MarkGoldenTicketWithStepPassingAsPurchased() {
    if (season.IsGoldenTicketPurchased()) return;
    // Has to be stored first, because the next call passes the owed steps at once.
    season.stored.owedSteps.Set(extra->stepsCountAwarded);
    MarkGoldenTicketAsPurchased();
}

}  // namespace SeasonPass
