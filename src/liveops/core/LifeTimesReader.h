#pragma once

#include <string_view>

#include "liveops/core/EventLifeTimeCommunicationPort.h"

// Reads what the server of the older live events says of the player's. An event that cannot be read is left out; an
// answer without its lists is none.
EventLifeTimeCommunicationPort::LifeTimes ReadLifeTimes(std::string_view answer, int clientVersion);
