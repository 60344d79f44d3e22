#pragma once

#include <optional>
#include <set>

#include "board/engine/Events.h"
#include "economy/shop/OpenPayments.h"
#include "liveops/events/seasonpass/SeasonPassSpecialOffersHandler.h"

namespace SeasonPass {

// If the payment for a ticket or for badges was interrupted, the player is asked in the main menu whether he has paid.
// If he has, he buys it again, and the store hands over what he has already paid for. If there are several such
// packages, he is asked about one after the other. The end of the season waits until he has them or says no.
class SeasonPassOpenPayment : public Living {
  public:
    SeasonPassOpenPayment(SeasonPassEventController& season, const OpenPayments& inPayment);

    bool IsOpen() const;
    void FindPayments();  // called again when a payment fails, as it may have been interrupted

  private:
    struct Payment {
        bool IsForTicket() const { return badges.packages.empty(); }

        std::shared_ptr<HardCurrencyPackage> package;
        SeasonPassSpecialOffer badges = {};  // the offer that sold the package, if it is one of badges
    };

    Payment Find(const std::string& sku) const;
    bool IsOpen(const Payment& payment) const;
    bool IsRefunded(const Payment& payment) const;
    void OnStoreAnswered();
    void OnMenuOpened() { asked.clear(); }
    void OnMenuInFront();
    std::optional<Payment> Next() const;
    bool IsDue() const { return Next().has_value(); }
    void Ask(MenuTurn turn);
    void OnAnswer(const Payment& payment, bool hasPaid);

    SeasonPassEventController& season;
    const OpenPayments& inPayment;
    std::vector<Payment> payments;
    bool hasStoreAnswered = false;  // whether it has told the prices, or failed to
    std::set<std::string> asked;    // the SKUs that the current menu has asked about
    MenuTask task;
    Hears<MainMenuOpenEvent> menuOpened{*this, &SeasonPassOpenPayment::OnMenuOpened};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &SeasonPassOpenPayment::OnMenuInFront};
};

}  // namespace SeasonPass
