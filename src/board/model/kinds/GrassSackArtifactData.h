#pragma once

#include "board/model/Direction.h"

class Fields;

// An artifact that a grass sack lays on a square when it opens.
struct GrassSackArtifactData {
    void Describe(Fields& field);

    int positionIndex = 0;
    int size = 0;
    Direction direction = Direction::None;
};
