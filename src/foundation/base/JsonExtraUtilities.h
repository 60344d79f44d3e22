#pragma once

#include "kit/JsonForward.h"

namespace JsonExtraUtilities {

// Replaces the whole value of each key that both objects have. Keys that only the override has are not added.
void OverrideJsonWith(Json& originalJson, const Json& overrideJson);

}  // namespace JsonExtraUtilities
