#pragma once

#include <vector>

#include "foundation/platform/Base.h"

// Destroys its node some seconds after it started.
class AutoDestroy : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    float duration = 0;
};

// Removes nodes that a template inherits but does not want.
class Deleter : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::vector<Ref<Node>> deleteSceneNode;
};
