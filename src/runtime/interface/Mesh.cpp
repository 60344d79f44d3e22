/*
 * Draws a picture on a list of triangles and can lay a strip of light over it. Set checks and
 * stores the triangles, Corners turns them into three corners each, and Draw passes these on. For
 * the light, InTheLight cuts the same corners into bands and stores the strength as alpha.
 */
#include "runtime/interface/Mesh.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Mesh, Image> named("Runtime.Mesh");

namespace {

using Corner = DrawingList::Corner;

constexpr float Light = 0.7f;  // how much of the picture's own colours is added

Corner Between(const Corner& from, const Corner& to, float t) {
    return {Lerp(from.place, to.place, t), Lerp(from.color, to.color, t), Lerp(from.part, to.part, t)};
}

// The part of a convex shape in which `height` is at least 0.
template <class Height>
std::vector<Corner> CutAt(const std::vector<Corner>& shape, Height height) {
    // Goes round the edges and adds a corner where the height changes its sign. Heights 3 and -1
    // give t = 3 / 4. As the signs differ, a - b is never 0.
    std::vector<Corner> kept;
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const Corner &from = shape[i], &to = shape[(i + 1) % shape.size()];
        const float a = height(from), b = height(to);
        if (a >= 0) kept.push_back(from);
        if ((a < 0) != (b < 0)) kept.push_back(Between(from, to, a / (a - b)));
    }
    return kept;
}

}  // namespace

bool Mesh::Set(std::vector<Vector3> newVertices, std::vector<int> newTriangles, std::vector<Vector2> newUv) {
    const int count = int(newVertices.size());
    // Checked before anything is moved, so a refusal keeps the old mesh. Corners relies on these
    // index limits. Three empty lists pass and bring back the plain picture.
    if (newUv.size() != newVertices.size() || newTriangles.size() % 3 != 0 ||
        std::ranges::any_of(newTriangles, [count](int index) { return index < 0 || index >= count; }))
        return false;
    vertices = std::move(newVertices);
    triangles = std::move(newTriangles);
    uv = std::move(newUv);
    Redraw();
    return true;
}

void Mesh::SetShine(const MeshShine& value) {
    if (value == shine) return;
    shine = value;
    Redraw();
}

std::optional<Rect> Mesh::Bounds() const {
    if (vertices.empty()) return Image::Bounds();
    return {};
}

std::vector<Corner> Mesh::Corners() const {
    std::vector<Corner> corners;
    // Draw needs these two triangles for the light on a plain picture.
    if (triangles.empty()) {
        const Rect rect = GetNode().LocalRect();
        const Corner lowerLeft{{rect.x, rect.y}, Color::White, {0, 1}};
        const Corner upperRight{{rect.Right(), rect.Top()}, Color::White, {1, 0}};
        return {lowerLeft,  {{rect.x, rect.Top()}, Color::White, {0, 0}},  upperRight, lowerLeft,
                upperRight, {{rect.Right(), rect.y}, Color::White, {1, 1}}};
    }
    // uv counts from the bottom, part from the top: a uv height of 0.25 becomes 0.75.
    for (const int index : triangles)
        corners.push_back({vertices.at(index), Color::White, {uv.at(index).x, 1 - uv.at(index).y}});
    return corners;
}

// The same triangles, cut along the edges of the strip of light.
std::vector<Corner> Mesh::InTheLight(const std::vector<Corner>& corners) const {
    const Vector2 size = GetNode().Size();
    // Measured from the strip's middle by the place in the picture, not in space, so folding does
    // not shift the strip on the picture.
    const auto heightOf = [&](const Corner& corner) {
        return (0.5f - corner.part.y) * size.y + shine.slope * (corner.part.x - 0.5f) * size.x - shine.position;
    };
    // The strength is linear between two edges. With width and smooth 10 they are -20, -10, 10 and
    // 20; height 15 is halfway through the last band and gets 0.35.
    const std::array edges = {-shine.width - shine.smooth, -shine.width, shine.width, shine.width + shine.smooth};
    const std::array strengths = {0.f, Light, Light, 0.f};
    std::vector<Corner> lit;
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3)
        for (std::size_t band = 0; band + 1 < edges.size(); ++band) {
            const float low = edges[band], high = edges[band + 1];
            // With smooth 0 the outer bands are empty, and along would divide by 0.
            if (!(low < high)) continue;
            std::vector<Corner> shape(corners.begin() + std::ptrdiff_t(i), corners.begin() + std::ptrdiff_t(i) + 3);
            shape = CutAt(shape, [&](const Corner& corner) { return heightOf(corner) - low; });
            shape = CutAt(shape, [&](const Corner& corner) { return high - heightOf(corner); });
            for (Corner& corner : shape) {
                const float along = std::clamp((heightOf(corner) - low) / (high - low), 0.f, 1.f);
                corner.color.a = Lerp(strengths[band], strengths[band + 1], along);
            }
            // A fan from the first corner: five corners give three triangles, fewer than three
            // give none.
            for (std::size_t corner = 2; corner < shape.size(); ++corner)
                lit.insert(lit.end(), {shape[0], shape[corner - 1], shape[corner]});
        }
    return lit;
}

void Mesh::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    // If there is a sprite but Picture() is null, the triangles are not drawn; without a sprite
    // they are drawn with no picture.
    if (triangles.empty())
        Image::Draw(list, world, paint);
    else if (Picture() || !HasSprite())
        list.DrawTriangles(world, Corners(), paint, Picture());
    if (shine == MeshShine() || !Picture()) return;
    Paint light = paint;
    light.additive = true;
    list.DrawTriangles(world, InTheLight(Corners()), light, Picture());
}

void Mesh::Describe(Fields& field) {
    Image::Describe(field);
    field("vertices", vertices);
    field("triangles", triangles);
    field("uv", uv);
}
