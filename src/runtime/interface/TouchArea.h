#pragma once

#include <vector>

#include "runtime/interface/Graphic.h"

// Can be touched like a picture, but is invisible.
class TouchArea : public Graphic {
  public:
    // The corners of the touchable area, from 0 to 1 within the node. Without corners all of the node can be touched.
    void SetOutline(std::vector<Vector2> corners) { outline = std::move(corners); }
    bool Covers(Vector2 place) const override;

    void Describe(Fields& field) override;

  protected:
    void Draw(DrawingList&, const Matrix&, const Paint&) override {}

  private:
    std::vector<Vector2> outline;
};
