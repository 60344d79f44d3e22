#pragma once

#include "runtime/Math.h"

class Texture;

// One letter's picture, measured for a text of size 1 from the letter's origin on the base line. Its texture holds, for
// each pixel, how far it is to the letter's edge: 128 on it, more inside.
struct Glyph {
    static constexpr int pageSize = 2048;  // of the textures, in pixels
    static constexpr int drawnSize = 64;   // the letters' size there
    static constexpr int reach = 10;       // the farthest distance that the texture tells, in its pixels
    // Every letter's picture reaches at least from here to there, so that its neighbours can ask how near it is.
    static constexpr float lowest = -0.5f;
    static constexpr float highest = 1.1f;

    const Texture* texture = nullptr;  // none for a blank
    Vector2 origin;                    // in the texture, from 0 to 1, its y counted from the top row
    Rect ink;
    float advance = 0;
    bool thicken = false;  // stands in for a bold letter

    Vector2 InTexture(Vector2 place) const {
        return {origin.x + place.x * drawnSize / pageSize, origin.y - place.y * drawnSize / pageSize};
    }
};
