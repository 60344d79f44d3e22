#include "map/scenery/MapEffectController.h"

#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

const Named<MapEffectController, Base> named("MapEffectController");

void MapEffectController::Start() {
    if (!ServerConfig::Block<bool>("isMapEffectActivated")) return;
    if (const Ptr<const Template> effect = fallingParticleMolde.Load()) effect->Place(GetNode());
}

void MapEffectController::Describe(Fields& field) {
    Base::Describe(field);
    field("fallingParticleMolde", fallingParticleMolde);
}
