#include "map/State_MapStandIn.h"

#include "kit/ValueType.h"

void State_MapStandIn::Describe(Fields& field) {
    GameState::Describe(field);
    field("hudPresentationController", hudPresentationController);
}
