#include "server/AnswerReading.h"

#include <nlohmann/json.hpp>

#include "kit/Numbers.h"

namespace {

// The value at a place as the reader tells it: "players[3].id". Absent where a key is not written out there.
Json* At(Json& tree, std::string_view place) {
    if (place.empty()) return &tree;
    if (tree.is_array()) {
        const std::size_t end = place.find(']');
        const auto index = end == place.npos ? std::nullopt : ToNumber<std::size_t>(place.substr(1, end - 1));
        return index && *index < tree.size() ? At(tree[*index], place.substr(end + 1)) : nullptr;
    }
    if (!tree.is_object()) return nullptr;
    if (place.starts_with('.')) place.remove_prefix(1);
    for (auto& [key, member] : tree.get_ref<Json::object_t&>()) {
        const std::string_view rest = place.starts_with(key) ? place.substr(key.size()) : place;
        if (rest.size() == place.size() || !(rest.empty() || rest.starts_with('.') || rest.starts_with('['))) continue;
        if (Json* found = At(member, rest)) return found;
    }
    return nullptr;
}

bool Turn(Json& value) {
    Json number;
    if (value.is_number())
        value = JsonText(value);
    else if (value.is_string() && ParseJson(value.get_ref<const std::string&>(), number) && number.is_number())
        value = number;
    else
        return false;
    return true;
}

}  // namespace

JsonResult ReadAnswer(const Json& tree, void* value, const ValueType& type) {
    JsonResult result = ReadTree(tree, value, type);
    if (result.problems.empty()) return result;
    Json turned = tree;
    bool hasTurned = false;
    for (const JsonProblem& problem : result.problems)
        if (Json* found = At(turned, problem.field)) hasTurned |= Turn(*found);
    return hasTurned ? ReadTree(turned, value, type) : result;
}
