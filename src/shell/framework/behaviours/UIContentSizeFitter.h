#pragma once

#include "runtime/interface/Layout.h"

// Puts children below each other, each a step further to the side, and makes its node as high as they need.
class UIContentSizeFitter : public LayoutScript {
  public:
    enum Option { Automatic = 1, ItemPosition = 2, ContentSize = 4 };

    void Perform();  // does at once what the options ask for
    void UpdatePositions();
    void FitSize();

    void Describe(Fields& field) override;

  protected:
    void Apply() override;  // whenever a child comes, goes or changes its size

  private:
    int options = 0;
    float padding = 0;  // above the first child
    float space = 0;    // between two children
    float vPading = 0;  // to the side, for each child
};
