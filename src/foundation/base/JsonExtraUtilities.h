#pragma once

#include "kit/JsonForward.h"

namespace JsonExtraUtilities {

// Replaces the values of the keys that both objects have, whole; further keys of the override are not added.
void OverrideJsonWith(Json& originalJson, const Json& overrideJson);

}  // namespace JsonExtraUtilities
