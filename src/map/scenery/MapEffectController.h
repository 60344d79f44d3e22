#pragma once

#include "foundation/platform/Base.h"
#include "foundation/platform/ResourceAssets.h"

// Lets something fall before the map, if the server wants it.
class MapEffectController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    ResourceSceneNodeAsset fallingParticleMolde;
};
