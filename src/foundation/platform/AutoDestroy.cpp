#include "foundation/platform/AutoDestroy.h"

#include "kit/ValueType.h"

void AutoDestroy::Start() {
    DelayCall(Seconds(duration), [this] { GetNode().Destroy(); });
}

void AutoDestroy::Describe(Fields& field) {
    Base::Describe(field);
    field("duration", duration);
}

void Deleter::OnCreated() {
    for (const Ref<Node>& node : deleteSceneNode)
        if (node) node->DestroyNow();
}

void Deleter::Describe(Fields& field) {
    Base::Describe(field);
    field("deleteSceneNode", deleteSceneNode);
}
