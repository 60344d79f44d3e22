#include "foundation/platform/AutoDestroy.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<AutoDestroy, Base> namedAutoDestroy("AutoDestroy");
const Named<Deleter, Base> namedDeleter("Deleter");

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
