#pragma once

#include <cstdint>
#include <vector>

struct FT_Outline_;

// For each pixel the distance to a letter's edge: 128 on it, 255 at `reach` pixels inside, 0 as far outside. The
// outline is given in pixels times 64; the field's lower left corner lies at `left`, `bottom`, its first row is the
// uppermost.
std::vector<std::uint8_t> DrawDistanceField(FT_Outline_& outline, int left, int bottom, int width, int height,
                                            int reach);
