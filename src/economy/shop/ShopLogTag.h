#pragma once

#include <functional>
#include <string_view>

#include "foundation/base/DebugPro.h"

struct ShopLogTag : LogTag {};

namespace Shop {

// Runs one step of a purchase. If it fails, that is logged, and the steps after it still run, as the player has paid.
void Try(std::string_view step, const std::function<void()>& run);

}  // namespace Shop
