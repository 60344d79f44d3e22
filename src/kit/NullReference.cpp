#include "kit/NullReference.h"

#include "kit/TypeName.h"

NullReference::NullReference(const std::type_info& type)
    : logic_error("An empty reference to " + TypeName(type) + " was used") {}

void ThrowNullReference(const std::type_info& type) { throw NullReference(type); }
