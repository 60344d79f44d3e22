#pragma once

#include <vector>

#include "runtime/drawing/DrawingList.h"
#include "runtime/interface/Image.h"

// A strip of light that lies across a picture, in units of the mesh's height and width.
struct MeshShine {
    float position = 0;  // of its middle, from the picture's own
    float width = 0;     // to both sides, at full strength,
    float smooth = 0;    // and until it has faded
    float slope = 0;     // how far it rises for each unit to the left

    bool operator==(const MeshShine&) const = default;
};

// A picture on triangles of one's own, which may be folded in space; without any it is drawn like others.
class Mesh : public Image {
  public:
    // `triangles` counts the vertices, three for each; `uv` is the place of each in the picture, from its lower left
    // corner. False, and nothing changes, when they do not fit together.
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
