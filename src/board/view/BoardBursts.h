#pragma once

#include <map>
#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "foundation/platform/ObjectPool.h"

// Plays splinters, sparks and the like where something happened on the board. Each child of `moldes` is one kind.
class BoardBursts : public Base, public virtual Service {
  public:
    void Play(std::string_view burst, Vector3 place, float size = 1);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { ServiceLocator::Replace(*this); }

  private:
    using Pool = VornhalComponentObjectPool<Particles>;
    Pool& PoolFor(std::string_view burst);

    Ref<Node> moldes;
    Ref<Node> container;
    std::map<std::string, Pool, std::less<>> pools;
};
