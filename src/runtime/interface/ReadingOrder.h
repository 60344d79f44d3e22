#pragma once

#include "kit/Signal.h"
#include "runtime/scene/Script.h"

// In languages that are read from the right, rows, grids and horizontal scroll views begin there without further help.
// This script mirrors whatever else a template has placed from left to right in a node, and the alignment of its texts:
//
//     {"name": "line", "size": [700, 100], "ReadingOrder": {}, "children": […]}
class ReadingOrder : public Script {
  public:
    static bool IsFromTheRight() { return isFromTheRight; }
    static void SetFromTheRight(bool value) { isFromTheRight = value; }  // for everything that is created from now on

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void Start() override { Mirror(); }

  private:
    static inline bool isFromTheRight = false;

    void Mirror();

    bool isMirrored = false;
    Connection beforeDraw;
    std::vector<Ref<Node>> arrows;  // and bars whose pictures are mirrored, at any depth
};
