/*
 * Builds a mesh from vertical cuts through a drawing. Each cut gives two or three vertices, and
 * neighbouring cuts are joined by triangles. Lengths on the ground and on the wall are stretched
 * by different factors to make up for the camera's tilt, while the texture coordinates stay those
 * of the flat drawing. All groups share one list of vertices, so each group's triangles start from
 * its own offset.
 */
#include "map/scenery/MapItemMeshBuilder.h"

#include <cmath>
#include <numbers>

#include "kit/ValueType.h"
#include "map/scenery/MapPictures.h"

const Named<MapItemMeshBuilder, Base> named("MapItemMeshBuilder");

namespace {

using Builder = MapItemMeshBuilder;

// How long something must be to look as high as one unit of the drawing.
struct Factors {
    // Pitch is in radians, above 0 and below a quarter turn; towards either end one factor grows
    // without bound. At 30 degrees, ground is 1 / 0.5 = 2 and wall is about 1.155.
    explicit Factors(float pitch) : ground(1 / std::sin(pitch)), wall(1 / std::cos(pitch)) {}
    float ground, wall;
};

// Adds the vertices of one cut from the bottom up, an order AddTriangles relies on. In Full mode
// with size 1, progress 0.5, nothing cut off and a pitch of 30 degrees, they have height and depth
// (0, 0), (0, 1) and (0.577, 1): the camera sees two halves of equal height.
void AddSegment(const Builder::MeshGroup& group, const Builder::MeshSegment& cut, Factors factor,
                Builder::Folded& folded) {
    const auto add = [&](float height, float depth, float v) {
        folded.vertices.push_back(
            {group.size.x * cut.position, factor.wall * group.size.y * height, factor.ground * group.size.y * depth});
        folded.uv.push_back({cut.position, v});
    };
    const float top = 1 - cut.top;
    if (group.mode != Builder::Mode::Side) add(0, cut.bottom, cut.bottom);
    if (group.mode == Builder::Mode::Full) add(0, cut.progress, cut.progress);
    // The whole drawing stands at the depth of the fold here, so what is drawn below the fold gets
    // a negative height.
    if (group.mode == Builder::Mode::Side) add(cut.bottom - cut.progress, cut.progress, cut.bottom);
    if (group.mode == Builder::Mode::Floor)
        add(0, top, top);
    else
        add(top - cut.progress, cut.progress, top);
}

// Fills the space between a cut, whose lowest vertex is `first`, and the next one. Vertices are numbered upwards.
void AddTriangles(Builder::Mode mode, int first, std::vector<int>& triangles) {
    const auto add = [&](std::initializer_list<int> corners) {
        for (const int corner : corners) triangles.push_back(first + corner);
    };
    // A Full cut has three vertices, so 0 to 2 belong to this cut and 3 to 5 to the next;
    // otherwise it is 0 and 1, then 2 and 3. All triangles wind the same way.
    if (mode == Builder::Mode::Full)
        add({0, 1, 3, 1, 4, 3, 1, 2, 4, 2, 5, 4});
    else
        add({0, 1, 3, 0, 3, 2});
}

}  // namespace

std::optional<Builder::Folded> MapItemMeshBuilder::Fold(const std::vector<MeshGroup>& groups, Vector2 pivot,
                                                        Vector3 cameraRotation) {
    const Factors factor(std::abs(cameraRotation.x) * std::numbers::pi_v<float> / 180);
    // Only the turn about the vertical axis is applied, since the factors already account for the
    // tilt.
    const Matrix turn = Matrix::Placing({}, {0, cameraRotation.y, 0}, {1, 1, 1});
    Folded folded;
    for (const MeshGroup& group : groups) {
        // One group that is too short discards the whole result, including groups already folded.
        if (group.segments.size() < 2) return {};
        const std::size_t first = folded.vertices.size();
        for (const MeshSegment& cut : group.segments) AddSegment(group, cut, factor, folded);
        const int perCut = group.mode == Mode::Full ? 3 : 2;
        for (int cut = 0; cut + 1 < int(group.segments.size()); ++cut)
            AddTriangles(group.mode, int(first) + cut * perCut, folded.triangles);
        // The pivot is measured along the ground and subtracted before the turn, so the mesh turns
        // about it. With pivot (0.5, 0.5), size 1 and a pitch of 30 degrees it is (0.5, 0, 1).
        const Vector3 origin{group.size.x * pivot.x, 0, factor.ground * group.size.y * pivot.y};
        for (std::size_t i = first; i < folded.vertices.size(); ++i)
            folded.vertices[i] = turn * (folded.vertices[i] - origin);
    }
    return folded;
}

void MapItemMeshBuilder::OnCreated() {
    // Without a result the mesh is left untouched.
    if (const auto folded = Fold(groups, pivot, MapPictures::FacingCamera))
        mesh->Set(folded->vertices, folded->triangles, folded->uv);
}

void MapItemMeshBuilder::MeshSegment::Describe(Fields& field) {
    field("position", position);
    field("progress", progress);
    field("top", top);
    field("bottom", bottom);
}

void MapItemMeshBuilder::MeshGroup::Describe(Fields& field) {
    field("mode", mode);
    field("size", size);
    field("segments", segments);
}

void MapItemMeshBuilder::Describe(Fields& field) {
    Base::Describe(field);
    field("pivot", pivot);
    field("groups", groups);
    field("mesh", mesh);
}
