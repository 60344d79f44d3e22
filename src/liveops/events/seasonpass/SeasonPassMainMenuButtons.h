#pragma once

#include "liveops/events/common/EventButton.h"
#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"
#include "runtime/interface/Image.h"

namespace SeasonPass {

class SeasonPassEventController;

// The button of a mini season also shows the ticket and the way through the current step. Each time the menu opens it
// fills up to where the player is by now.
class MiniSeasonPassMainMenuButton : public EventMainMenuButton {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void ShowProgress(float ratio);
    Routine Fill(SeasonPassProgressDefinition from, SeasonPassProgressDefinition to);

    Ref<Image> ticketIcon;
    std::string silverTicketSprite;
    std::string goldenTicketSprite;
    Ref<Image> progressBar;
    float minAmountProgressBar = 0;
    float maxAmountProgressBar = 1;
    float fillDuration = 0.8f;  // seconds from empty to full
};

// Counts down to the end of an offer, not of the season.
class SeasonPassSpecialOffersButton : public EventMainMenuButton {
  protected:
    void Start() override;
};

}  // namespace SeasonPass
