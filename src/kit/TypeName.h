#pragma once

#include <string>
#include <typeinfo>

// The type's name as C++ writes it, for messages. Stored data names types through the registry in kit/Type.h.
std::string TypeName(const std::type_info& type);
