#pragma once

#include <string_view>

#include "liveops/core/EventLifeTimeCommunicationPort.h"

// Reads what the server of the older live events says about the player's events. Events that cannot be read are left
// out. An answer without its lists counts as no answer.
EventLifeTimeCommunicationPort::LifeTimes ReadLifeTimes(std::string_view answer, int clientVersion);
