#include "tests/support/server/LocalEvents.h"

#include <fmt/format.h>
#include <fstream>
#include <iterator>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Text.h"
#include "tests/support/server/Protocol.h"

namespace gameserver {

Event& AddLocalEvent(GameServer& server, const std::string& name, std::string_view changes) {
    std::ifstream file("assets/liveops/local/" + name + ".json");
    Json data = FromText(std::string(std::istreambuf_iterator<char>(file), {}))["metaData"];
    data.erase("minLevelRequired");
    data.update(FromText(std::string(changes)));
    Event event{.api = Event::Api::Older,
                .id = Lowered(name),
                .name = data["name"],
                .dataType = data["clientEventType"],
                .rootType = data["eventRootType"]};
    for (const char* told : {"name", "clientEventType", "eventRootType", "configVersion"}) data.erase(told);
    event.ownKeys = data.dump();
    return server.AddEvent(std::move(event));
}

Event& AddFarm(GameServer& server) {
    return AddLocalEvent(server, "ChickenClicker",
                         fmt::format(R"({{
        "originTime": {}, "preFinishTime": 86400, "rankedRewards": [1, 3, 10],
        "rankedRewardTexts": ["A bicycle", "A picnic basket", "A bag of seeds"],
        "prizes": [{{"key": 1, "icon": {{"resourcePath": "events/chicken-farm-prize"}},
            "title": {{"localizedStrings": [{{"languageCode": "en", "value": "A week in the country"}},
                                           {{"languageCode": "fa", "value": "یک هفته در روستا"}}]}},
            "priceOverCount": {{"rows": [2000, 4000, 8000, 15000]}}}},
           {{"key": 2, "icon": {{"resourcePath": "events/farm-bakery"}},
            "title": {{"localizedStrings": [{{"languageCode": "en", "value": "A cake a month"}},
                                           {{"languageCode": "fa", "value": "ماهی یک کیک"}}]}},
            "priceOverCount": {{"rows": [500, 1000, 2000]}}}}]}})",
                                     server.time));
}

}  // namespace gameserver
