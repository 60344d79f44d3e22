#include "ui/widgets/RigboneBoneAttacher.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RigboneBoneAttacher, Base> named("Zoror3.Presentation.RigboneBoneAttacher");

void RigboneBoneAttacher::Start() { targetBone = skeletonGraphic->Part(targetBoneName).Get(); }

void RigboneBoneAttacher::LateUpdate() {
    if (!targetBone || !targetTransform) return;
    targetTransform->SetWorldPosition(targetBone->WorldPosition());
    targetTransform->SetWorldRotation({0, 0, targetBone->WorldRotation().z});
}

void RigboneBoneAttacher::Describe(Fields& field) {
    Base::Describe(field);
    field("skeletonGraphic", skeletonGraphic);
    field("targetBoneName", targetBoneName);
    field("targetTransform", targetTransform);
}
