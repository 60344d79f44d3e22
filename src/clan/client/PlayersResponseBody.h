/*
 * Takes a list of users from the field "players" of an answer.
 */
#pragma once

#include "clan/client/ModelsContainer.h"

namespace Clan {

struct PlayersResponseBody {
    std::vector<User> players;

    void Describe(Fields& field) { field("players", players); }
};

}  // namespace Clan
