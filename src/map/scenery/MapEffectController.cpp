/*
 * Places a falling effect under its own node at the start, once a server setting has allowed it.
 */
#include "foundation/platform/Base.h"
#include "foundation/platform/ResourceAssets.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

namespace {

// Lets something fall in front of the map, if the server wants it.
class MapEffectController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    ResourceSceneNodeAsset fallingParticleMolde;
};

const Named<MapEffectController, Base> named("MapEffectController");

}  // namespace

void MapEffectController::Start() {
    // Tested before loading, so a map without the effect does not load its asset.
    if (!ServerConfig::Block<bool>("isMapEffectActivated")) return;
    // If the asset yields no template, the map simply goes without the effect.
    if (const Ptr<const Template> effect = fallingParticleMolde.Load()) effect->Place(GetNode());
}

void MapEffectController::Describe(Fields& field) {
    Base::Describe(field);
    field("fallingParticleMolde", fallingParticleMolde);
}
