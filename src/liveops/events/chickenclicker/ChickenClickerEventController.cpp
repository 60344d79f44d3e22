/*
 * Ties the event's data type to its controller, and checks the data before the controller's
 * handlers are built from it.
 */
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"

namespace ChickenClicker {

namespace {

const LiveEvent<ChickenClickerEventMetaData, ChickenClickerEventController> chickenClicker(
    "Zoror3.LiveOps.ChickenClicker.Data.ChickenClickerEventMetaData",
    "Zoror3.LiveOps.ChickenClicker.Game.ChickenClickerEventRoot");

// Passes the data through, so that the check can run inside the initializer list, ahead of the
// handlers.
const ChickenClickerEventMetaData& Checked(const ChickenClickerEventMetaData& data) {
    data.Check();
    return data;
}

}  // namespace

ChickenClickerEventController::ChickenClickerEventController(const ChickenClickerEventMetaData& data)
    : data(Checked(data)) {
    main.Evaluate();
}

}  // namespace ChickenClicker
