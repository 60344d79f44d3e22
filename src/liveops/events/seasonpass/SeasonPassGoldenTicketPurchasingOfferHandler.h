#pragma once

#include "liveops/events/common/Intro.h"
#include "ui/menu/MenuTask.h"

namespace SeasonPass {

class SeasonPassEventController;

// Reminds players who have passed some steps of what the golden ticket would give them at once. This happens once after
// each start of the game.
class SeasonPassGoldenTicketPurchasingOfferHandler : public Living {
  public:
    explicit SeasonPassGoldenTicketPurchasingOfferHandler(SeasonPassEventController& season);

    void OnPurchased();  // gives at once what the ticket brings

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);

    SeasonPassEventController& season;
    const Often often = Often::EachRun("SeasonPassGoldenTicketPurchasingOffer");
    MenuTask task;
};

}  // namespace SeasonPass
