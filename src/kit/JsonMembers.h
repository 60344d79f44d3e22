#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <utility>
#include <vector>

#include "kit/JsonForward.h"

// Collects the members of an object before the object is made. Adding them to the object one by one would copy all of
// them whenever it grows, and search through them for each new key.
using JsonMembers = std::vector<std::pair<std::string, Json>>;

inline Json ObjectOf(JsonMembers& members) {
    Json object = Json::object();
    auto& kept = object.get_ref<Json::object_t&>();
    kept.reserve(members.size());
    for (auto& [key, value] : members) kept.emplace_back(std::move(key), std::move(value));
    return object;
}
