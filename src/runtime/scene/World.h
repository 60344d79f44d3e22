#pragma once

#include <span>
#include <vector>

#include "runtime/scene/Camera.h"

// Something that stands in a World. Its foot is the line where it touches the ground, from its left to its right end as
// the camera sees it, relative to its node. The thing is drawn over everything that stands farther from the camera than
// this line, and under everything nearer. For something narrow a single point is enough.
class Upright : public Script {
  public:
    Upright() { roles |= Stands; }

    const std::vector<Vector3>& Foot() const { return foot; }
    float Width() const { return width; }
    void Set(std::vector<Vector3> newFoot, float newWidth);

    void Describe(Fields& field) override;

  private:
    std::vector<Vector3> foot{{}};  // along the world's own axes, however the node is turned
    float width = 0;                // in units; half of it is added to each end of the foot
};

// Everything below this node lies in a world of its own. It is seen by `camera` and drawn where this node comes in its
// canvas: first what lies on the ground, in the tree's order, then everything Upright from back to front.
class World : public Script {
  public:
    World() { roles |= HoldsWorld; }

    const Camera& SeenBy() const { return *camera; }
    void SetCamera(Camera& value) { camera = value; }

    // The order in which these nodes are drawn, as indices of `standing`. It is only sorted again when a node has moved
    // or the camera has turned, not when the camera moves.
    std::span<const int> BackToFront(std::span<const Node* const> standing) const;

    void Describe(Fields& field) override;

  private:
    // The foot of one thing, as indices of `line`, and how far the thing reaches to the left and right.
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
