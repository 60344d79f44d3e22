#pragma once

#include "liveops/events/common/Intro.h"
#include "ui/menu/MenuTask.h"

namespace SeasonPass {

class SeasonPassEventController;

// Reminds those who have passed some steps of what the golden ticket would give them at once. It does so once, and
// again after a start.
class SeasonPassGoldenTicketPurchasingOfferHandler : public Living {
  public:
    explicit SeasonPassGoldenTicketPurchasingOfferHandler(SeasonPassEventController& season);

    void OnPurchased();  // what the ticket brings comes at once

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);

    SeasonPassEventController& season;
    const Often often = Often::EachRun("SeasonPassGoldenTicketPurchasingOffer");
    MenuTask task;
};

}  // namespace SeasonPass
