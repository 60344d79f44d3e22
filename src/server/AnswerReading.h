#pragma once

#include "kit/Json.h"

// Reads a server's answer. A text of digits is accepted where a number is expected, and a number where a text is
// expected.
inline JsonResult ReadAnswer(const Json& tree, void* value, const ValueType& type) {
    return ReadTree(tree, value, type, JsonSource::Foreign);
}
template <class T>
JsonResult ReadAnswer(const Json& tree, T& value) {
    return ReadAnswer(tree, &value, ValueTypeOf<T>());
}
