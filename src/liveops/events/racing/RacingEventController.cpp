#include "liveops/events/racing/RacingEventController.h"

#include "kit/EnumNames.h"
#include "liveops/events/common/SendOnce.h"

namespace Racing {

namespace {

using Race = LiveEvent<RacingEventMetaData, RacingEventController>;

constexpr const char* DataType = "Zoror3.LiveOps.Racing.Data.RacingEventMetaData";
constexpr LiveEventOptions Options{.claimed = Claimed::AtOnce, .onlyOneOf = "Racing"};
const Race boats(DataType, AllRacingRules[0].rootType, Options);
const Race karts(DataType, AllRacingRules[1].rootType, Options);
const Race rockets(DataType, AllRacingRules[2].rootType, Options);

}  // namespace

RacingEventController::RacingEventController(const RacingEventMetaData& data) : data(data) {
    SendOnce(stored.key + "_IS_FIRST_TIME_EVENT_ACTIVATION_ANALYTICS_SENT",
             Fact(std::string(NameOf(rules.type)) + ":EventActivation"));
    if (stored.isEventFinished.Get()) stored.isEventFinished.Set(false);  // the end was shown too early
}

Standing RacingEventController::StandingOf(const RacingEventMetaData& data) {
    const RacingProfiler stored(data);
    // If the device's clock ran ahead, the end was shown too early. The race goes on once the clock is right.
    const bool isOver = data.IsOver() || RacingStageHandler::IsWon(data, stored);
    if (stored.isEventFinished.Get() && isOver) return Standing::Done;
    if (stored.firstStageStartTime.Get() > 0) return Standing::Owed;
    // A race that was never begun is done when it has ended. Until the server hears that, it offers no other race.
    return data.HasEnded() ? Standing::Done : Standing::Playing;
}

void RacingEventController::Finish() {
    if (stages.IsOver()) stored.isEventFinished.Set(true);
}

}  // namespace Racing
