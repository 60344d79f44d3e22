#pragma once

#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/TestServices.h"

// An event from assets/liveops/local, in the form in which a server would send it now.
inline std::string AsServed(std::string_view event) {
    const auto text = TestAssets().ReadText("liveops/local/" + std::string(event));
    Json data = Json::parse(text.value())["metaData"];
    data.update({{"id", event}, {"eventRepetitionUuId", "r1"}, {"startTime", 1742400000}, {"endTime", 1743000000}});
    return data.dump();
}
