#pragma once

#include "runtime/interface/Graphic.h"

// Can be touched like a picture, and shows none.
class TouchArea : public Graphic {
  protected:
    void Draw(DrawingList&, const Matrix&, const Paint&) override {}
};
