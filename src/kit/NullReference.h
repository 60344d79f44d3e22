#pragma once

#include <stdexcept>
#include <typeinfo>

// Thrown when an empty Ptr or Ref is used: a programming error, caught and logged at the boundaries.
class NullReference : public std::logic_error {
  public:
    explicit NullReference(const std::type_info& type);
};

[[noreturn]] void ThrowNullReference(const std::type_info& type);
