/*
 * Ties the candy data and this controller to two names, and gives the shared base a reward object
 * of its own type, whose count the base sets after a won level and shows in the win popup.
 */
#include "liveops/events/collection/CandyLiveOpsEventController.h"

#include "liveops/events/collection/ShownItems.h"

namespace Collection {

namespace {

const LiveEvent<CandyEventMetaData, CandyLiveOpsEventController> candy(
    "Zoror3.LiveOps.CandyEvent.Data.CandyEventMetaData", "Zoror3.LiveOps.CandyEvent.Game.CandyLiveOpsEventRoot");

struct CandyGoalReward : ShownItems<CandyGoalReward> {
    using ShownItems::ShownItems;
};
const Named<CandyGoalReward, Reward> namedItems("CandyGoalReward");

}  // namespace

CandyLiveOpsEventController::CandyLiveOpsEventController(const CandyEventMetaData& data)
    : HerbariumCandyLiveOpsEventControllerBase(data, std::make_unique<CandyGoalReward>()) {}

}  // namespace Collection
