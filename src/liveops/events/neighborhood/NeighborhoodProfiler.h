#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/neighborhood/NeighborhoodEventMetaData.h"

namespace Neighborhood {

// What is stored for the event, under its id.
struct NeighborhoodProfiler {
    explicit NeighborhoodProfiler(const NeighborhoodEventMetaData& data) : key("Neighborhood_" + data.GetId()) {}

    const std::string key;
    const std::string introShownKey{key + "_IsIntroShown"};
};

}  // namespace Neighborhood
