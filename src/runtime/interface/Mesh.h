#pragma once

#include <vector>

#include "runtime/drawing/DrawingList.h"
#include "runtime/interface/Image.h"

// A strip of light that lies across a picture, measured in the units of the node's size.
struct MeshShine {
    float position = 0;  // how far its middle lies above that of the picture
    float width = 0;     // at full strength, to each side of its middle
    float smooth = 0;    // from there until it has faded
    float slope = 0;     // how far it rises for each unit to the left

    bool operator==(const MeshShine&) const = default;
};

// A picture drawn on given triangles, which may be folded in space. Without triangles it is drawn like any other.
class Mesh : public Image {
  public:
    // `triangles` has three indices of `vertices` for each triangle. `uv` has the place of each vertex in the picture,
    // from its lower left corner. Returns false and changes nothing if the three do not fit together.
    bool Set(std::vector<Vector3> vertices, std::vector<int> triangles, std::vector<Vector2> uv);

    void SetShine(const MeshShine& value);
    void EndShine() { SetShine({}); }

    void Describe(Fields& field) override;

  protected:
    std::optional<Rect> Bounds() const override;
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;

  private:
    using Corner = DrawingList::Corner;
    std::vector<Corner> Corners() const;
    std::vector<Corner> InTheLight(const std::vector<Corner>& corners) const;

    std::vector<Vector3> vertices;
    std::vector<int> triangles;
    std::vector<Vector2> uv;
    MeshShine shine;
};
