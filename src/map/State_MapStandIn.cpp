/*
 * Registers State_MapStandIn by name as a kind of GameState.
 */
#include "map/State_MapStandIn.h"

#include "kit/ValueType.h"

const Named<State_MapStandIn, GameState> named("State_MapStandIn");
