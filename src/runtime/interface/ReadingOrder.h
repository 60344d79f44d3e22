#pragma once

#include "kit/Signal.h"
#include "runtime/scene/Script.h"

// Where people read from the right, rows, grids and horizontal scrolls begin there by themselves. This turns round what
// else lies in a node from left to right, and texts that keep to one side:
//
//     {"name": "line", "size": [700, 100], "ReadingOrder": {}, "children": […]}
class ReadingOrder : public Script {
  public:
    static bool IsFromTheRight() { return isFromTheRight; }
    static void SetFromTheRight(bool value) { isFromTheRight = value; }  // for all that is made from now on

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void Start() override { Turn(); }

  private:
    static inline bool isFromTheRight = false;

    void Turn();

    bool isTurned = false;
    Connection beforeDraw;
    std::vector<Ref<Node>> arrows;  // and bars: they are mirrored, wherever they lie
};
