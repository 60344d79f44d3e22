#pragma once

#include <string>
#include <string_view>

#include "kit/JsonForward.h"
#include "server/client/ServerConnection.h"

// Whether the game server says {"msg": "ok", "data": …}, in any letter case; then `data` is its data.
bool ReadOkAnswer(std::string_view answer, Json& data);

// A POST that tells who and where the player is, and the cohort where one is given.
HTTPRequest PlayerRequest(std::string url, std::string_view cohort = {});
