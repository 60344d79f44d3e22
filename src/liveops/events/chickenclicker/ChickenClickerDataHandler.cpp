/*
 * Collects the eggs and the level of each farm into one request and sends it in the background.
 * Without a server it does nothing.
 */
#include "liveops/events/chickenclicker/ChickenClickerDataHandler.h"

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"

namespace ChickenClicker {

void ChickenClickerDataHandler::SendData() {
    if (!main.HasServer()) return;
    SetDataRequestBody body{data.eventRepetitionUuId, {.Eggs = main.Stored().eggs.Get()}};
    // Lists the farms of the data, whatever their level.
    for (const ChickenClickerFarm& farm : data.farms)
        body.data.Farms[farm.key] = ChickenClickerFarmProfiler(data, farm.key).level.Get();
    client.CreateRequest<SetDataResponseBody>(HttpRequest("player_event/set_data/", "POST", body), {})
        .RunInBackground()
        .Send();
}

}  // namespace ChickenClicker
