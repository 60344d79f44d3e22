#pragma once

#include "kit/Json.h"

// As ReadTree, for what a server sent: a text of digits is a number there, and a number a text, where one is wanted.
JsonResult ReadAnswer(const Json& tree, void* value, const ValueType& type);

template <class T>
JsonResult ReadAnswer(const Json& tree, T& value) {
    return ReadAnswer(tree, &value, ValueTypeOf<T>());
}
