#pragma once

#include <string>
#include <utility>

#include "foundation/base/EventManager.h"

namespace Clan {

// The server has told which team the player is in. That may have changed without him: his team can send him away.
struct OnMyTeamFetchedEvent : GameEvent {
    explicit OnMyTeamFetchedEvent(std::string id) : id(std::move(id)) {}

    const std::string id;  // "" if he is in none
};

}  // namespace Clan
