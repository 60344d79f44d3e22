#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/joker/JokerEventMetaData.h"

namespace Joker {

// What is stored for the event, under its id. A play is not stored: it ends when the game is closed.
struct JokerProfiler {
    explicit JokerProfiler(const JokerEventMetaData& data) : key("Joker_" + data.GetId()) {}

    const std::string key;
    const PersistentInt playTryNumber{key + "_Joker_Played_Count"};  // plays that were begun
};

}  // namespace Joker
