#pragma once

#include <optional>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/Mesh.h"

// Folds a flat drawing where its wall meets the ground, so that one part lies and the other stands, while it looks the
// same to the camera. Things around it can then be in front of the ground and behind the wall.
class MapItemMeshBuilder : public Base {
  public:
    enum class Mode { Full = 0, Side = 1, Floor = 2 };  // ground and wall, or only one of them

    // A cut from top to bottom. Its values are fractions of the drawing.
    struct MeshSegment {
        float position = 0;  // from the left
        float progress = 0;  // where the ground meets the wall
        float top = 0;       // what is cut off at the top
        float bottom = 0;    // what is cut off at the bottom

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
    // Folds for a camera with this rotation. Returns nothing if a group has fewer than two cuts.
    static std::optional<Folded> Fold(const std::vector<MeshGroup>& groups, Vector2 pivot, Vector3 cameraRotation);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Vector2 pivot{0.5f, 0.5f};  // the point of the drawing that lies at the node's place
    std::vector<MeshGroup> groups;
    Ref<Mesh> mesh;
};
