#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/joker/JokerEventMetaData.h"

namespace Joker {

// What is stored of the event, by its id. A play itself ends with the game.
struct JokerProfiler {
    explicit JokerProfiler(const JokerEventMetaData& data) : key("Joker_" + data.GetId()) {}

    const std::string key;
    const PersistentInt playTryNumber{key + "_Joker_Played_Count"};  // plays that were begun
};

}  // namespace Joker
