/*
 * Holds a save as typed values and turns it into JSON text and back. Writing puts the type's name
 * next to each value, and reading uses that name to choose the variant's type again. Reading is
 * lenient: what cannot be understood is left out, so it shows only when a getter without a default
 * asks for it.
 */
#include "server/cloud/save/JsonCloudDataStorage.h"

#include <algorithm>
#include <iterator>
#include <nlohmann/json.hpp>
#include <optional>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "server/AnswerReading.h"

namespace {

// These names are part of stored saves; under another name, old values would no longer be read.
constexpr const char* TypeNames[] = {"int", "float", "string"};  // in the order of the variant's types

using Value = std::variant<int, float, std::string>;

template <class T>
std::optional<Value> ValueIn(const Json& member) {
    T value{};
    const auto found = member.find("value");
    if (found == member.end() || found->is_null() || !ReadAnswer(*found, value)) return {};
    return value;
}

// The stored name decides, not the look of the number: 5 with "float" is read as a float. A
// missing or unknown name gives nothing.
std::optional<Value> Read(const Json& member) {
    if (!member.is_object()) return {};
    const Json type = member.value("type", Json());
    return type == TypeNames[0]   ? ValueIn<int>(member)
           : type == TypeNames[1] ? ValueIn<float>(member)
           : type == TypeNames[2] ? ValueIn<std::string>(member)
                                  : std::nullopt;
}

}  // namespace

void JsonCloudDataStorage::Set(std::string_view key, Value value) {
    // `emplace` keeps the first value if the key is taken, and the clash is reported instead of
    // losing one feature's data.
    if (!values.emplace(key, std::move(value)).second)
        throw std::logic_error("Two features save under one key: " + std::string(key));
}

std::vector<std::string> JsonCloudDataStorage::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : values) keys.push_back(key);
    return keys;
}

JsonCloudDataStorage JsonCloudDataStorage::DifferentFrom(const JsonCloudDataStorage& other) const {
    JsonCloudDataStorage different;
    // Both maps are sorted, and whole pairs are compared. {coin: 5, gem: 2} against {coin: 3, gem:
    // 2} gives {coin: 5}; keys that only `other` has do not appear.
    std::ranges::set_difference(values, other.values, std::inserter(different.values, different.values.end()));
    return different;
}

std::string JsonCloudDataStorage::SerializeData() const {
    Json document = Json::object();
    for (const auto& [key, value] : values)
        document[key] = {{"value", std::visit([](const auto& one) { return Json(one); }, value)},
                         {"type", TypeNames[value.index()]}};
    constexpr bool IsAscii = true;  // some back ends store only ASCII, but names may be in any language
    return document.dump(-1, ' ', IsAscii, Json::error_handler_t::replace);
}

void JsonCloudDataStorage::DeserializeData(std::string_view text) {
    values.clear();
    Json document;
    if (!ParseJson(text, document) || !document.is_object()) return;
    for (const auto& [key, member] : document.items())
        if (auto value = Read(member)) values.emplace(key, std::move(*value));
}
