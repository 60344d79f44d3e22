#pragma once

#include "runtime/Math.h"

class Texture;

// One letter's picture, measured for a text of size 1. Its texture holds, for each pixel, how far it is to the letter's
// edge: 128 on it, more inside.
struct Glyph {
    static constexpr int pageSize = 2048;  // of the textures, in pixels
    static constexpr int drawnSize = 64;   // the letters' size there
    static constexpr int reach = 10;       // the farthest distance that the texture tells, in its pixels

    const Texture* texture = nullptr;  // none for a blank
    Rect part;                         // of the texture, from 0 to 1, its y counted from the top row
    Rect place;                        // from the letter's origin on the base line
    float advance = 0;
    bool thicken = false;  // stands in for a bold letter
};
