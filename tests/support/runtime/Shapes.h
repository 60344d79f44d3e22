#pragma once

#include <algorithm>
#include <cmath>

#include "runtime/drawing/SpriteLibrary.h"

// Simple white shapes that can be tinted, for tests without drawings of their own: "shapes/panel" with round corners
// (nine-part), "shapes/disc" and "shapes/glow".
inline void AddShapes(SpriteLibrary& sprites) {
    const auto draw = [&sprites](std::string_view name, int size, float radius, const Border& border, bool soft) {
        Picture picture(size, size);
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                const float middle = float(size) / 2, inner = middle - radius;
                const float away = std::hypot(std::max(0.f, std::abs(float(x) + 0.5f - middle) - inner),
                                              std::max(0.f, std::abs(float(y) + 0.5f - middle) - inner));
                const float seen = soft ? std::max(0.f, 1 - away / radius) : std::clamp(radius - away + 0.5f, 0.f, 1.f);
                std::fill_n(picture.At(x, y), 4, std::uint8_t(255 * (soft ? seen * seen : seen)));
            }
        sprites.Add(name, std::move(picture), 2, border);
    };
    draw("shapes/panel", 64, 24, {12, 12, 12, 12}, false);
    draw("shapes/disc", 64, 32, {}, false);
    draw("shapes/glow", 128, 64, {}, true);
}
