#include "liveops/events/seasonpass/SeasonPassEventController.h"

namespace SeasonPass {

namespace {

const LiveEvent<SeasonPassEventMetaData, SeasonPassEventController> seasonPass(
    "Zoror3.LiveOps.SeasonPass.Data.SeasonPassEventMetaData", "Zoror3.LiveOps.SeasonPass.Game.SeasonPassEventRoot",
    {.onlyOneOf = "SeasonPass", .whileTwo = WhileTwo::TheEarlierPlays});

}  // namespace

// What the ticket brings is turned on again at each start. This also fills the player's lives, and passes the steps
// that he has paid for if the game was closed before that.
SeasonPassEventController::SeasonPassEventController(const SeasonPassEventMetaData& data) : data(data) {
    ServiceLocator::Register(*this);
    if (!data.IsOver()) stored.isEndShown.Set(false);
    if (IsGoldenTicketPurchased()) ticket.GoToGoldenTicketIsPurchasedMode();
    steps.UpdateSteps();
}

// A season is done only when the player has seen its end.
Standing SeasonPassEventController::StandingOf(const SeasonPassEventMetaData& data) {
    return data.IsOver() && SeasonPassProfiler(data).isEndShown.Get() ? Standing::Done : Standing::Owed;
}

}  // namespace SeasonPass
