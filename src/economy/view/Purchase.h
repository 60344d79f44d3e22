#pragma once

#include <functional>
#include <string_view>

#include "kit/Delegate.h"

namespace Purchase {

// For coins. The price and what `give` gives are one write. False when there are too few coins: then the player is told
// so and led to the shop, which calls back after each purchase there; the page is where he comes from.
bool Pay(int price, std::string_view reason, const std::function<void()>& give, std::string_view page,
         Delegate<> onShopped);

}  // namespace Purchase
