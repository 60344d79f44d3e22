#pragma once

#include "economy/view/RefillPopup.h"
#include "social/RegenerativeValue.h"

// Shows the tickets of the neighbours' challenge. The player can get more for coins and for an advert.
class Popup_TicketRefill : public RefillPopup {
  public:
    void Setup(Delegate<> newOnRefillAction);  // called when tickets were bought

    void OnBuyButtonClick();
    void GetTicketsByWatchingVideoAd();

    ScreenPlace ReportedAs() const override { return {.inShop = "TicketPopup_Default_"}; }
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void ShowTickets(int before, int count);

    Ref<RegenerativeValue> ticket;
    Delegate<> onRefillAction;
    Connection changes;
};
