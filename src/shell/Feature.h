#pragma once

#include <exception>
#include <fmt/format.h>
#include <optional>

#include "kit/Log.h"
#include "kit/Type.h"

// Holds the services of one feature. If they cannot be made, that is logged, and the game goes on without them.
//
//     Feature<ShopServices> shop;
template <class Services>
class Feature {
  public:
    template <class... Args>
    explicit Feature(Args&&... args) {
        try {
            services.emplace(std::forward<Args>(args)...);
        } catch (const std::exception& reason) {
            LogError(fmt::format("{} cannot be made: {}", TypeOf<Services>().FullName(), reason.what()));
        }
    }
    Feature(const Feature&) = delete;

    explicit operator bool() const { return services.has_value(); }
    Services* operator->() { return &services.value(); }

  private:
    std::optional<Services> services;
};
