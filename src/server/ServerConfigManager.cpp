#include "server/ServerConfigManager.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Log.h"

bool ServerConfigManager::Take(std::string_view document) {
    Json tree;
    if (!ParseJson(document, tree) || !tree.is_object() || !tree.contains("config")) return false;
    blocks = std::make_shared<const Json>(std::move(tree["config"]));
    ServiceLocator::Find<EventManager>().Propagate(ServerConfigEvent(), this);
    return true;
}

void ServerConfigManager::Read(std::string_view key, void* block, const ValueType& type) const {
    if (!blocks || !blocks->is_object()) return;
    const auto found = blocks->find(key);
    if (found == blocks->end()) return;
    const JsonResult result = ReadTree(*found, block, type);
    if (!result.problems.empty()) LogError(fmt::format("The server's {} has faults: {}", key, result.Text()));
}
