#pragma once

#include "kit/JsonForward.h"
#include "tests/support/server/World.h"

// Parts of answers that several families of requests share.
namespace gameserver {

Json PlayerRecord(const Player& player);
// Wraps an answer as the game server does.
Json Ok(const Json& data);

}  // namespace gameserver
