#include "foundation/platform/VornhalEventDelegator.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<VornhalEventDelegator, Base> named("Tumblecrest.Runeweave.Utility.VornhalEventDelegator");

void VornhalEventDelegator::DelegateAll() {
    for (const DelegationInfo& group : delegations) group.delegates();
}

void VornhalEventDelegator::DelegateTo(std::string id) {
    for (const DelegationInfo& group : delegations)
        if (group.id == id) group.delegates();
}

void VornhalEventDelegator::Describe(Fields& field) {
    Base::Describe(field);
    field("delegations", delegations);
    field.Call("DelegateAll", &VornhalEventDelegator::DelegateAll);
    field.Call("Delegate", &VornhalEventDelegator::DelegateTo);
}

void VornhalEventDelegator::DelegationInfo::Describe(Fields& field) {
    field("id", id);
    field("delegates", delegates);
}
