#pragma once

#include "board/model/Vectors.h"

// The footprint, in squares, of a piece that covers several.
struct Size {
    IntVector2 internalSize;

    constexpr Size() = default;
    constexpr Size(int width, int height) : internalSize{width, height} {}

    constexpr int Witdth() const { return internalSize.x; }
    constexpr int Height() const { return internalSize.y; }

    void Describe(Fields& field);

    friend constexpr bool operator==(Size, Size) = default;
};
