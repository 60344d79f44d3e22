#pragma once

#include <string>

#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"

// Keeps a node at the place and angle of a rig's part, wherever in the tree it hangs.
class RigboneBoneAttacher : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void LateUpdate() override;

  private:
    Ref<Rig> skeletonGraphic;
    std::string targetBoneName;
    Ref<Node> targetTransform;
    Ref<Node> targetBone;
};
