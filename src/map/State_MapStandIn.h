#pragma once

#include "shell/framework/GameState.h"

// A plain meadow between levels, until there is a map to walk on.
class State_MapStandIn : public GameState {};
