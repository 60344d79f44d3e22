#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <utility>
#include <vector>

#include "kit/JsonForward.h"

// An object's members are gathered here first: the object itself would copy them all whenever it grows, and search them
// for each new key.
using JsonMembers = std::vector<std::pair<std::string, Json>>;

inline Json ObjectOf(JsonMembers& members) {
    Json object = Json::object();
    auto& kept = object.get_ref<Json::object_t&>();
    kept.reserve(members.size());
    for (auto& [key, value] : members) kept.emplace_back(std::move(key), std::move(value));
    return object;
}
