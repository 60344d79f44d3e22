#pragma once

#include <string>

#include "runtime/Math.h"

// What is seen on a piece beside its own drawing, as its model is now: the slices of a cake, the seams of a box.
struct PieceDetail {
    std::string drawing;
    Vector2 place = {};  // from the piece's middle
    float angle = 0;
    float scale = 1;
    Vector2 size = {};  // left out: its drawing's own
};
