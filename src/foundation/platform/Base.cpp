#include "foundation/platform/Base.h"

#include "kit/ValueType.h"

const Named<Base, Script> named("Base");

void Base::Describe(Fields& field) {
    Script::Describe(field);
    field.Call("SetVisible", &Base::SetVisible);
}
