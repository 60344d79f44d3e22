#pragma once

#include "runtime/Math.h"

class Texture;

// One letter's picture. Its measures are for text of size 1 and start at the letter's origin on the base line. The
// texture holds the distance of each pixel to the letter's edge: 128 on the edge, more inside.
struct Glyph {
    static constexpr int pageSize = 2048;  // of the textures, in pixels
    static constexpr int drawnSize = 64;   // the letters' size in the textures, in pixels
    static constexpr int reach = 10;       // the largest distance that a texture can hold, in its pixels
    // Every letter's picture covers at least these heights, so that the next letter, which may overlap it, finds
    // distances there.
    static constexpr float lowest = -0.5f;
    static constexpr float highest = 1.1f;

    const Texture* texture = nullptr;  // none for a blank
    Vector2 origin;                    // in the texture, from 0 to 1, its y counted from the top row
    Rect ink;
    float advance = 0;
    bool thicken = false;  // a regular letter that stands in for a missing bold one

    Vector2 InTexture(Vector2 place) const {
        return {origin.x + place.x * drawnSize / pageSize, origin.y - place.y * drawnSize / pageSize};
    }
};
