#include "foundation/base/PolymorphicSerializableCollection.h"

#include "kit/Log.h"
#include "kit/ValueType.h"

void PolymorphicSerializedElement::Describe(Fields& field) {
    field("type", type);
    field("serialization", serialization);
    field("baseType", baseType);
}

void LogUnreadableElement(std::string_view reason) {
    LogError("[Polymorphic Serialization] Error in deserializing rewards\n" + std::string(reason));
}
