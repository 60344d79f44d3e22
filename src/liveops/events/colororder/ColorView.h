#pragma once

#include "runtime/interface/Image.h"

namespace ColorOrder {

constexpr int NoColor = -1;

// Shows a pin of that colour, or nothing with `NoColor`.
void ShowColor(Image& pin, int color);

}  // namespace ColorOrder
