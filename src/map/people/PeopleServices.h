#pragma once

#include "foundation/base/Provided.h"
#include "map/people/CharactersManager.h"
#include "map/skins/CharactersSkinsManager.h"

// The characters of the stories and what they wear. Needed before the first map opens.
struct PeopleServices {
    Provided<CharactersManager> characters;
    Provided<CharactersSkinsManager> skins;
};
