#include "foundation/base/JsonExtraUtilities.h"

#include <nlohmann/json.hpp>

void JsonExtraUtilities::OverrideJsonWith(Json& originalJson, const Json& overrideJson) {
    for (const auto& [key, value] : overrideJson.items()) {
        const auto original = originalJson.find(key);
        if (original != originalJson.end()) *original = value;
    }
}
