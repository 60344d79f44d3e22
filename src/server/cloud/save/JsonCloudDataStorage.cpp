#include "server/cloud/save/JsonCloudDataStorage.h"

#include <limits>
#include <nlohmann/json.hpp>
#include <optional>

#include "kit/Json.h"

namespace {

constexpr const char* Types[] = {"int", "float", "string"};  // as in the variant

std::optional<std::variant<int, float, std::string>> Read(const Json& member) {
    if (!member.is_object()) return {};
    const Json value = member.value("value", Json());
    const Json type = member.value("type", Json());
    if (type == Types[0] && value.is_number_integer() && value >= std::numeric_limits<int>::min() &&
        value <= std::numeric_limits<int>::max())
        return value.get<int>();
    if (type == Types[1] && value.is_number()) return value.get<float>();
    if (type == Types[2] && value.is_string()) return value.get<std::string>();
    return {};
}

}  // namespace

void JsonCloudDataStorage::Set(std::string_view key, Value value) {
    if (!values.emplace(key, std::move(value)).second)
        throw std::logic_error("Two features save under one key: " + std::string(key));
}

std::vector<std::string> JsonCloudDataStorage::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : values) keys.push_back(key);
    return keys;
}

std::string JsonCloudDataStorage::SerializeData() const {
    Json document = Json::object();
    for (const auto& [key, value] : values)
        document[key] = {{"value", std::visit([](const auto& one) { return Json(one); }, value)},
                         {"type", Types[value.index()]}};
    return JsonText(document);
}

void JsonCloudDataStorage::DeserializeData(std::string_view text) {
    values.clear();
    Json document;
    if (!ParseJson(text, document) || !document.is_object()) return;
    for (const auto& [key, member] : document.items())
        if (auto value = Read(member)) values.emplace(key, std::move(*value));
}
