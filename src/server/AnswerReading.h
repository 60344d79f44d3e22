#pragma once

#include "kit/Json.h"

// What a server sent: a text of digits is a number there, and a number a text, where one is wanted.
inline JsonResult ReadAnswer(const Json& tree, void* value, const ValueType& type) {
    return ReadTree(tree, value, type, JsonSource::Foreign);
}
template <class T>
JsonResult ReadAnswer(const Json& tree, T& value) {
    return ReadAnswer(tree, &value, ValueTypeOf<T>());
}
