#pragma once

#include "foundation/base/Provided.h"
#include "map/people/CharactersManager.h"
#include "map/skins/CharactersSkinsManager.h"

// Who the people of the stories are, and what they wear: known before the first map opens.
struct PeopleServices {
    Provided<CharactersManager> characters;
    Provided<CharactersSkinsManager> skins;
};
