#pragma once

#include <optional>

#include "kit/Describe.h"

// A block of the server's configuration for the player's cohort. Marked as valid, it takes the general block's place.
template <class T>
class CohortConfigReplacer {
  public:
    void Describe(Fields& field) {
        field("isDataValid", isDataValid);
        field("config", config);
    }
    void Configure(T& generalConfig) const {
        if (isDataValid && config) generalConfig = *config;
    }

  private:
    bool isDataValid = false;
    std::optional<T> config;
};
