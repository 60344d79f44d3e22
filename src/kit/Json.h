#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/Describe.h"
#include "kit/JsonForward.h"

// Described values as JSON. A field keeps its default if its key is missing; unknown keys are ignored. When reading, an
// object may also be a list of its fields in their order, and an enumeration a number or a name. An owned object names
// its class under "$type".

enum class JsonLayout { Compact, Indented };
// In Foreign data a number may be written as a text, and a text as a number.
enum class JsonSource { Own, Foreign };

// What could not be read: the text as a whole (field is empty) or one field, which keeps its default.
struct JsonProblem {
    std::string field;  // its path: "cells[3].itemsArr[0]"
    std::string message;
    int line = 0;
};

struct JsonResult {
    std::vector<JsonProblem> problems;
    bool parsed = false;  // the text as a whole is JSON

    explicit operator bool() const { return parsed && problems.empty(); }
    std::string Text() const;  // all problems, one per line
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

// Parses text from any source: malformed UTF-8 is replaced and the depth is limited. The result says whether the text
// was valid JSON.
JsonResult ParseJson(std::string_view text, Json& tree);
// The tree as text, with floats in their shortest form.
std::string JsonText(const Json& tree, JsonLayout layout = JsonLayout::Compact);
// The line of a field, for messages; 0 if the text does not have the field.
int JsonLineOf(std::string_view text, std::string_view field);
