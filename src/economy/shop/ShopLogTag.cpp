/*
 * Registers the shop's log tag and keeps the failure of one purchase step from stopping its
 * caller.
 */
#include "economy/shop/ShopLogTag.h"

#include <exception>
#include <fmt/format.h>

const Named<ShopLogTag, LogTag> named("Zoror3.Game.Shop.ShopLogTag");

void Shop::Try(std::string_view step, const std::function<void()>& run) {
    try {
        run();
    } catch (const std::exception& failure) {
        DebugPro::LogException<ShopLogTag>(fmt::format("A step of a purchase failed ({}): {}", step, failure.what()));
    }
}
