#include "foundation/base/RetriableArgs.h"

#include <nlohmann/json.hpp>

void RetriableArgs::ToTree(Json& tree) const {
    tree = Json::object();
    for (const auto& [name, text] : texts) ParseJson(text, tree[name]);
}

void RetriableArgs::FromTree(const Json& tree) {
    texts.clear();
    for (const auto& [name, value] : tree.items()) texts[name] = JsonText(value);
}
