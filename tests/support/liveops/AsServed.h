#pragma once

#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/TestServices.h"

// An event of assets/liveops/local as a server would tell of it now.
inline std::string AsServed(std::string_view event) {
    const auto text = TestAssets().ReadText("liveops/local/" + std::string(event));
    Json data = Json::parse(text.value())["metaData"];
    data.update({{"id", event}, {"eventRepetitionUuId", "r1"}, {"startTime", 1742400000}, {"endTime", 1743000000}});
    return data.dump();
}
