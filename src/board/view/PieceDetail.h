#pragma once

#include <string>

#include "runtime/Math.h"

// A picture on top of a piece's own drawing that depends on the state of the model: a slice of a cake, a seam of a box.
struct PieceDetail {
    std::string drawing;
    Vector2 place = {};  // from the piece's middle
    float angle = 0;
    float scale = 1;
    Vector2 size = {};  // if left out, the size of the drawing
};
