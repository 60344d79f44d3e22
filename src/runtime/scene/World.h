#pragma once

#include <vector>

#include "runtime/scene/Camera.h"

// Where a thing touches the ground, from its left to its right end as the camera sees it, from its own node. Whoever
// stands nearer than this line is drawn before the thing, at whatever side. A single place will do for what is narrow.
class Upright : public Script {
  public:
    std::vector<Vector3> foot{{}};
    float width = 0;  // of what stands there, in units, beside the line
};

// All below it lies in a world of its own, seen by `camera` and drawn where this node stands in its canvas. Children
// that stand are drawn from back to front, above those that lie on the ground.
class World : public Script {
  public:
    World() { roles |= HoldsWorld; }
    const Camera& SeenBy() const { return *camera; }
    void SetCamera(Camera& value) { camera = value; }
    const std::vector<const Node*>& BackToFront() const;

  private:
    Ref<Camera> camera;
    struct Stands {
        const Node* node;
        std::vector<Vector2> foot = {};
        float left = 0, right = 0;
        int waitsFor = 0;
    };
    mutable std::vector<std::pair<std::uint32_t, std::uint32_t>> nearer;
    mutable std::vector<Stands> standing;
    mutable std::vector<const Node*> order;
};
