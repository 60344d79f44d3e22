#pragma once

#include "runtime/interface/Image.h"

namespace ColorOrder {

// Shows a pin of that colour, or nothing when there is none.
void ShowColor(Image& pin, int color);

}  // namespace ColorOrder
