#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/joker/JokerEventMetaData.h"

namespace Joker {

// What is stored for the event, under its id. A play ends when the game is closed, and only what it has brought stays.
struct JokerProfiler {
    explicit JokerProfiler(const JokerEventMetaData& data) : key("Joker_" + data.GetId()) {}

    const std::string key;
    const PersistentInt playTryNumber{key + "_Joker_Played_Count"};  // plays that were begun
    const PersistentString found{key + "_Joker_Found"};  // the rewards of the running play; empty if there are none
};

}  // namespace Joker
