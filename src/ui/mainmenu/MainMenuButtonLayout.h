#pragma once

#include "runtime/interface/Layout.h"
#include "ui/menu/MainMenuButtonBoard.h"

// Cells from the top down. Those that do not fit form further columns towards the middle of the screen, and all of them
// are then a little smaller.
class MainMenuButtonLayout : public Layout {
  public:
    Vector2 PreferredSize() const override { return GetNode().Size(); }
    void Describe(Fields& field) override;

  protected:
    void Apply() override;

  private:
    AlignmentSide alignmentSide = AlignmentSide::Left;
    Vector2 cellSize{100, 100};
    int rowCount = 4;       // at the normal scale
    int extraRowCount = 1;  // more of them fit at the other one
    float normalScale = 1;
    float overflowScale = 0.8f;
};
