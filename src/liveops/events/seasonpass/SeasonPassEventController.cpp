#include "liveops/events/seasonpass/SeasonPassEventController.h"

namespace SeasonPass {

namespace {

const LiveEvent<SeasonPassEventMetaData, SeasonPassEventController> seasonPass(
    "Zoror3.LiveOps.SeasonPass.Data.SeasonPassEventMetaData", "Zoror3.LiveOps.SeasonPass.Game.SeasonPassEventRoot",
    {.onlyOneOf = "SeasonPass", .whileTwo = WhileTwo::TheEarlierPlays});

}  // namespace

// What the ticket brings is given anew each time: lives are filled at every start, and paid steps are passed even if
// the game had ended before.
SeasonPassEventController::SeasonPassEventController(const SeasonPassEventMetaData& data) : data(data) {
    ServiceLocator::Register(*this);
    if (!data.IsOver()) stored.isEndingOver.Set(false);
    if (IsGoldenTicketPurchased()) ticket.GoToGoldenTicketIsPurchasedMode();
    steps.UpdateSteps();
}

// Whoever has a season sees it end.
Standing SeasonPassEventController::StandingOf(const SeasonPassEventMetaData& data) {
    return data.IsOver() && SeasonPassProfiler(data).isEndingOver.Get() ? Standing::Done : Standing::Owed;
}

}  // namespace SeasonPass
