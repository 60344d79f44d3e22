/*
 * Copies the position and angle of a rig's part to another node in each LateUpdate. Start must
 * have found the part by its name first; until then nothing moves.
 */
#include <string>

#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Rig.h"

namespace {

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

const Named<RigboneBoneAttacher, Base> named("Zoror3.Presentation.RigboneBoneAttacher");

}  // namespace

// The part is looked up once, so a later change of targetBoneName would have no effect.
void RigboneBoneAttacher::Start() { targetBone = skeletonGraphic->Part(targetBoneName).Get(); }

void RigboneBoneAttacher::LateUpdate() {
    if (!targetBone || !targetTransform) return;
    targetTransform->SetWorldPosition(targetBone->WorldPosition());
    // Only the turn in the plane of the screen is taken over; the angles around x and y become 0.
    targetTransform->SetWorldRotation({0, 0, targetBone->WorldRotation().z});
}

void RigboneBoneAttacher::Describe(Fields& field) {
    Base::Describe(field);
    field("skeletonGraphic", skeletonGraphic);
    field("targetBoneName", targetBoneName);
    field("targetTransform", targetTransform);
}
