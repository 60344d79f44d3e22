#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "kit/DateTime.h"
#include "kit/JsonForward.h"
#include "server/client/ServerConnection.h"

// Whether the game server says {"msg": "ok", "data": …}, in any letter case; then `data` is its data.
bool ReadOkAnswer(std::string_view answer, Json& data);

// Has `take` read an answer that tells the time, too, and says whether it is that of now. What came while the game was
// put away tells the time of then: the one known before stays, and counts as not told.
bool IsTimeOfNow(DateTime asked, const std::function<void()>& take);

// A POST that tells who and where the player is, and the cohort where one is given.
HTTPRequest PlayerRequest(std::string url, std::string_view cohort = {});
