#include "tests/support/server/LocalEvents.h"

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
    data["minLevelRequired"] = 0;
    data.update(FromText(std::string(changes)));
    return server.AddEvent({.api = Event::Api::Older,
                            .id = Lowered(name),
                            .name = data["name"],
                            .dataType = data["clientEventType"],
                            .rootType = data["eventRootType"],
                            .ownKeys = data.dump()});
}

}  // namespace gameserver
