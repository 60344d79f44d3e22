#pragma once

#include "kit/JsonForward.h"
#include "tests/support/server/World.h"

// Records that several families of requests answer with.
namespace gameserver {

Json PlayerRecord(const Player& player);
// The game server's frame around an answer.
Json Ok(const Json& data);

}  // namespace gameserver
