#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "kit/DateTime.h"
#include "kit/JsonForward.h"
#include "server/client/ServerConnection.h"

// Whether the game server's answer is {"msg": "ok", "data": …}, in any letter case. If so, `data` gets the data.
bool ReadOkAnswer(std::string_view answer, Json& data);

// Calls `read`, which takes over an answer that also tells the time. Returns whether that time is current. `asked` is
// when the request was sent. If the game was in the background meanwhile, the answer's time is old: then the time known
// before stays, and counts as not synced.
bool ReadTimedAnswer(DateTime asked, const std::function<void()>& read);

// A POST with the player's id, his device and the version of the game, and with the cohort if one is given.
HTTPRequest PlayerRequest(std::string url, std::string_view cohort = {});
