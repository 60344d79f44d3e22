#pragma once

#include "liveops/events/seasonpass/SeasonPassSpecialOffersHandler.h"

namespace SeasonPass {

// Who was paying for a ticket or for badges when the game ended is asked in the main menu whether he has paid: the
// store hands over what he has paid for when it is bought again. The season's end waits until he has it, or says no.
class SeasonPassOpenPayment : public Living {
  public:
    SeasonPassOpenPayment(SeasonPassEventController& season, const PersistentString& inPayment);

    bool IsOpen() const;

  private:
    std::shared_ptr<HardCurrencyPackage> Find(const std::string& sku);
    bool IsTicket() const { return badges.packages.empty(); }
    void OnStoreAnswered();
    void OnMenuInFront();
    bool IsDue() const;
    void Ask(MenuTurn turn);
    void OnAnswer(bool hasPaid);

    SeasonPassEventController& season;
    const PersistentString& inPayment;
    SeasonPassSpecialOffer badges;  // when he was paying for some
    std::shared_ptr<HardCurrencyPackage> package;
    bool wasAsked = false;
    MenuTask task;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &SeasonPassOpenPayment::OnMenuInFront};
};

}  // namespace SeasonPass
