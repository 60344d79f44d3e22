#pragma once

#include <optional>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/Mesh.h"

// Folds a flat drawing where its wall meets the ground, so that one part lies and the other stands, and the camera sees
// the drawing as it was. Whatever stands around it can then be before the one and behind the other.
class MapItemMeshBuilder : public Base {
  public:
    enum class Mode { Full = 0, Side = 1, Floor = 2 };  // ground and wall, or only one of them

    // A cut from top to bottom, in parts of the drawing.
    struct MeshSegment {
        float position = 0;  // from the left
        float progress = 0;  // where the ground meets the wall
        float top = 0;       // what is cut off there,
        float bottom = 0;    // and here

        void Describe(Fields& field);
    };
    struct MeshGroup {
        Mode mode = Mode::Full;
        Vector2 size{1, 1};  // of the drawing, in units of the map
        std::vector<MeshSegment> segments{{0, 0.5f, 0, 0}, {1, 0.5f, 0, 0}};

        void Describe(Fields& field);
    };
    struct Folded {
        std::vector<Vector3> vertices;
        std::vector<int> triangles;
        std::vector<Vector2> uv;
    };
    // For a camera that is turned so. None when a group has less than two cuts.
    static std::optional<Folded> Fold(const std::vector<MeshGroup>& groups, Vector2 pivot, Vector3 cameraRotation);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Vector2 pivot{0.5f, 0.5f};  // the point of the drawing that lies at the node's place
    std::vector<MeshGroup> groups;
    Ref<Mesh> mesh;
};
