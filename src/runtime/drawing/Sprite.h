#pragma once

#include <vector>

#include "runtime/Math.h"

class Texture;

// How much of a sprite, in units from each side, keeps its size when the rest is stretched.
struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
    constexpr bool operator==(const Border&) const = default;

    void Describe(Fields& field);
};

// A picture, or part of one, that can be drawn. Sprites live as long as the SpriteLibrary that gave them.
struct Sprite {
    const Texture* texture = nullptr;
    Rect part;     // of the texture, from 0 to 1, its y counted from the top row
    Vector2 size;  // in units
    Border border;

    // The visible part of the sprite lies between `low` and `high` at each `x`, and between straight lines from one
    // slice to the next. Everything is measured from 0 to 1 across the whole sprite.
    struct Slice {
        float x, low, high;
    };
    std::vector<Slice> outline = {{0, 0, 1}, {1, 0, 1}};
    Rect solid = {};  // a large part without any clear pixel, measured the same way
};
