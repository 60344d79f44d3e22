#pragma once

#include <span>
#include <vector>

#include "runtime/scene/Camera.h"

// Stands in a World: where it touches the ground, from its left to its right end as the camera sees it, counted from
// its node. Whoever stands nearer than this line is drawn before the thing, at whatever side. One place will do for
// what is narrow.
class Upright : public Script {
  public:
    Upright() { roles |= Stands; }

    const std::vector<Vector3>& Foot() const { return foot; }
    float Width() const { return width; }
    void Set(std::vector<Vector3> newFoot, float newWidth);

    void Describe(Fields& field) override;

  private:
    std::vector<Vector3> foot{{}};  // along the world's own axes, however the node is turned
    float width = 0;                // of what stands there, in units, beside the line
};

// All below it lies in a world of its own, seen by `camera` and drawn where this node stands in its canvas: first what
// lies on the ground, in the tree's order, then everything Upright from back to front.
class World : public Script {
  public:
    World() { roles |= HoldsWorld; }

    const Camera& SeenBy() const { return *camera; }
    void SetCamera(Camera& value) { camera = value; }

    // The order in which these are drawn, as places in `standing`. Costs little while nobody moves, wherever the camera
    // goes.
    std::span<const int> BackToFront(std::span<const Node* const> standing) const;

    void Describe(Fields& field) override;

  private:
    // A thing's line on the ground, as places in `line`, and how far it reaches to both sides.
    struct Place {
        std::size_t first, last;
        float left, right;
        bool operator==(const Place&) const = default;
    };
    void Sort() const;
    bool IsNearer(const Place& a, const Place& b) const;

    Ref<Camera> camera;
    mutable std::vector<Place> places, sortedPlaces;
    mutable std::vector<Vector2> line, sortedLine;
    mutable std::vector<int> order;
};
