#pragma once

#include "foundation/platform/Base.h"

// Grows by one cell at a time, row after row. Almost square screens can have another column count and scale.
class ScalableGridLayout : public Base {
  public:
    void AddElementToGrid(Node& element);  // in the middle of a new cell
    Node& GetNewCell();                    // already in its place

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void FitWidth();

    Ref<Node> row;  // both inactive, to be copied
    Ref<Node> cell;
    int narrowScreenMaxColumn = 3;
    int wideScreenMaxColumn = 4;
    bool scaling = false;
    float narrowScreenScale = 1;
    float wideScreenScale = 1;
    bool fitsWidth = false;  // everything shrinks, so that no row is wider than the grid

    Ref<Node> lastRow;
    int cellsInLastRow = 0;
};
