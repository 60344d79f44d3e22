#pragma once

#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace SeasonPass {

class Popup_SeasonPassGoldenTicketShop;
class SeasonPassEventController;

// Sells the golden ticket, by itself or with steps that are passed at once, and gives what it brings.
class SeasonPassGoldenTicketHandler : public Living {
  public:
    static constexpr std::string_view GoldenTicketPage = "SeasonPass_GoldenTicket";

    explicit SeasonPassGoldenTicketHandler(SeasonPassEventController& season);

    const std::shared_ptr<SeasonPassSimpleGoldenTicketShopPackage>& Simple() const { return simple; }
    const std::shared_ptr<SeasonPassExtraGoldenTicketShopPackage>& Extra() const { return extra; }
    bool ShouldShowExtraGoldenTicketOffer() const;

    void OpenPurchasePopup();
    // `onPurchased` is called once the player has the ticket. He gets what it brings with
    // GoToGoldenTicketIsPurchasedMode().
    void PurchaseSimpleGoldenTicket(std::string_view page, Delegate<> onPurchased) {
        BuyTicket(simple, 0, page, std::move(onPurchased));
    }
    void PurchaseExtraGoldenTicket(Delegate<> onPurchased);
    void CelebrateGoldenTicketPurchase();
    bool IsInPayment() const;
    void MarkGoldenTicketAsPurchased();  // for a ticket that was given, not sold

    // Passes the steps that were paid for, and turns on everything that the ticket brings.
    void GoToGoldenTicketIsPurchasedMode();

    void Debug_ForceShowExtraGoldenTicketOffer() { isExtraForced = true; }
    void Debug_MarkGoldenTicketWithStepPassingAsPurchased();

  private:
    void BuyTicket(const std::shared_ptr<HardCurrencyPackage>& package, int passedSteps, std::string_view page,
                   Delegate<> onPurchased);
    void PassOwedSteps();
    void OnMenuInFront() {
        if (!isTurnedOn) GoToGoldenTicketIsPurchasedMode();
    }

    SeasonPassEventController& season;
    std::shared_ptr<SeasonPassSimpleGoldenTicketShopPackage> simple;
    std::shared_ptr<SeasonPassExtraGoldenTicketShopPackage> extra;
    ExternalTutorialManager tutorial;
    bool isExtraForced = false;
    bool isTurnedOn = false;  // whether what the ticket brings is turned on
    // New data of the season may replace this handler during a payment. The new one then turns on what was paid for.
    Hears<MainMenuInFrontEvent> menuInFront{*this, &SeasonPassGoldenTicketHandler::OnMenuInFront};
};

}  // namespace SeasonPass
