#pragma once

#include <string>
#include <vector>

#include "runtime/Math.h"

class BasicEntity;

// What is seen on a piece beside its own drawing, as its model is now: the slices of a cake, the ropes of a blanket,
// what a duck carries.
struct PieceDetail {
    std::string drawing = {};  // none: a plain rectangle, or the text
    Vector2 place = {};        // from the piece's middle
    float angle = 0;
    float scale = 1;
    Color color = Color::White;
    Vector2 size = {};      // left out: its drawing's own
    std::string text = {};  // in place of a drawing
};

std::vector<PieceDetail> DetailsOf(const BasicEntity& piece);
