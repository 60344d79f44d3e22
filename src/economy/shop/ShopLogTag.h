#pragma once

#include <functional>
#include <string_view>

#include "foundation/base/DebugPro.h"

struct ShopLogTag : LogTag {};

namespace Shop {

// One step of a purchase. When it fails, that is logged, and the steps after it run all the same: it is paid for.
void Try(std::string_view step, const std::function<void()>& run);

}  // namespace Shop
