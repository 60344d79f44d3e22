#pragma once

#include <cstdint>
#include <vector>

struct FT_Outline_;

// Each pixel's distance to a letter's edge: 128 on the edge, 255 at `reach` pixels inside, 0 as far outside. The
// outline is given in pixels times 64. The field begins with its top row. Its lower left corner lies at `left`,
// `bottom`.
std::vector<std::uint8_t> DrawDistanceField(FT_Outline_& outline, int left, int bottom, int width, int height,
                                            int reach);
