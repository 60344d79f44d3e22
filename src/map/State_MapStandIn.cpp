#include "map/State_MapStandIn.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<State_MapStandIn, GameState> named("State_MapStandIn");

void State_MapStandIn::Describe(Fields& field) {
    GameState::Describe(field);
    field("hudPresentationController", hudPresentationController);
    field.Call("OnPlayClick", &State_MapStandIn::OnPlayClick);
}
