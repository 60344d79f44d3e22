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
    // The call comes when it is the player's. What it brings waits for GoToGoldenTicketIsPurchasedMode.
    void PurchaseSimpleGoldenTicket(std::string_view page, Delegate<> onPurchased) {
        Purchase(simple, 0, page, std::move(onPurchased));
    }
    void PurchaseExtraGoldenTicket(Delegate<> onPurchased);
    void CelebrateGoldenTicketPurchase();
    bool IsInPayment() const;
    void MarkGoldenTicketAsPurchased();  // it was given

    // Passes the steps that were paid for, and turns on all that those with a ticket have.
    void GoToGoldenTicketIsPurchasedMode();

    void Debug_ForceShowExtraGoldenTicketOffer() { isExtraForced = true; }
    void Debug_MarkGoldenTicketWithStepPassingAsPurchased();

  private:
    void Purchase(const std::shared_ptr<HardCurrencyPackage>& package, int passedSteps, std::string_view page,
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
    bool isTurnedOn = false;  // what the ticket brings
    // A payment may arrive after new data of the season have replaced the handler that asked for it.
    Hears<MainMenuInFrontEvent> menuInFront{*this, &SeasonPassGoldenTicketHandler::OnMenuInFront};
};

}  // namespace SeasonPass
