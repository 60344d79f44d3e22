#pragma once

#include "liveops/events/seasonpass/SeasonPassSpecialOffersHandler.h"

namespace SeasonPass {

// If the game was closed while the player was paying for a ticket or for badges, he is asked in the main menu whether
// he has paid. If he has, he buys it again, and the store hands over what he has already paid for. The end of the
// season waits until he has it or says no.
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
    SeasonPassSpecialOffer badges;  // if he was paying for badges
    std::shared_ptr<HardCurrencyPackage> package;
    bool wasAsked = false;
    MenuTask task;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &SeasonPassOpenPayment::OnMenuInFront};
};

}  // namespace SeasonPass
