#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/Describe.h"
#include "kit/JsonForward.h"

// Described values as JSON. A missing key keeps the value's default, an unknown one is ignored. A described class may
// also be given as the list of its fields in their order, an enumeration as its number or its name, and an owned
// object names its kind under "$type".

enum class JsonLayout { Compact, Indented };
// In what others wrote, a text of digits may stand for a number, and a number for a text.
enum class JsonSource { Own, Foreign };

// What could not be read: the text as a whole (field is empty) or one field, which keeps its default.
struct JsonProblem {
    std::string field;  // the way to it: "cells[3].itemsArr[0]"
    std::string message;
    int line = 0;
};

struct JsonResult {
    std::vector<JsonProblem> problems;
    bool parsed = false;  // the text as a whole is JSON

    explicit operator bool() const { return parsed && problems.empty(); }
    std::string Text() const;  // all problems, a line each
};

std::string WriteJson(const void* value, const ValueType& type, JsonLayout layout);
JsonResult ReadJson(std::string_view text, void* value, const ValueType& type);
void WriteTree(const void* value, const ValueType& type, Json& tree);
JsonResult ReadTree(const Json& tree, void* value, const ValueType& type, JsonSource source = JsonSource::Own);

template <class T>
std::string ToJson(const T& value, JsonLayout layout = JsonLayout::Compact) {
    return WriteJson(&value, ValueTypeOf<T>(), layout);
}
template <class T>
JsonResult FromJson(std::string_view text, T& value) {
    return ReadJson(text, &value, ValueTypeOf<T>());
}
template <class T>
JsonResult FromTree(const Json& tree, T& value) {
    return ReadTree(tree, &value, ValueTypeOf<T>());
}

// Foreign text as a tree: bad UTF-8 is replaced and depth is limited. The result says whether it could be read.
JsonResult ParseJson(std::string_view text, Json& tree);
// The tree as text; its floats in their shortest form.
std::string JsonText(const Json& tree, JsonLayout layout = JsonLayout::Compact);
// The line on which a field stands, for messages; 0 when it is not there.
int JsonLineOf(std::string_view text, std::string_view field);
