#include "runtime/interface/ReadingOrder.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<ReadingOrder, Script> named("Runtime.ReadingOrder");

void ReadingOrder::Start() {
    if (!isFromTheRight) return;
    for (Node& part : GetNode().Children()) {
        const Vector3 place = part.Position();
        part.SetPosition({-place.x, place.y, place.z});
    }
    for (const Ref<Node>& arrow : arrows) {
        arrow->SetAngle(-arrow->Angle());
        arrow->SetScale({-1, 1, 1});
    }
}

void ReadingOrder::Describe(Fields& field) {
    Script::Describe(field);
    field("arrows", arrows, {.optional = true});
}
