/*
 * Draws dice as textured squares on a flat canvas, without a 3D camera. Show sets dice that lie
 * still, while Play follows a baked throw that Update advances until it rests; both fill the same
 * poses, which Draw and OnClick then read. Project gives each die its place and size on the
 * screen, so drawing and tapping agree. A throw with frames means that dice are moving, and taps
 * are ignored meanwhile.
 */
#include "liveops/events/pursuit/DiceRollerView.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "kit/ValueType.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"

namespace MissionPursuit {

const Named<DiceRollerView, Graphic> named("MissionPursuit.DiceRollerView");

namespace {

// The direction in which the viewer looks: mostly from above.
constexpr float ViewDown = 0.92f, ViewAhead = 0.392f;
constexpr float Perspective = 0.045f;  // how much larger a die is for each edge that it is nearer
constexpr float NearestDrawn = 10;     // in edges; a die that is even nearer is not drawn larger

// How far a point lies towards the viewer, or, for a direction, whether it faces him (above 0).
float TowardsViewer(const DiceVector& direction) { return direction[1] * ViewDown - direction[2] * ViewAhead; }
// One edge of height moves a point up by 0.392 edges on the screen, and one edge of depth by 0.92.
Vector2 OnScreen(const DiceVector& place) { return {place[0], place[2] * ViewDown + place[1] * ViewAhead}; }

// Light falls from the upper left.
float Brightness(const DiceVector& face) {
    // The top of a level die reaches 1.04 and is cut to 1; its left side gets 0.9 and its right
    // side 0.7.
    return std::clamp(0.8f + 0.24f * face[1] - 0.1f * face[0] + 0.04f * face[2], 0.f, 1.f);
}

}  // namespace

// Where a die is drawn, and how large its edge is there.
struct DiceRollerView::Projection {
    Vector2 place;
    float edge;
};

DiceRollerView::Projection DiceRollerView::Project(const DicePose& pose) const {
    // A node 700 wide with a tray of 7 gives an edge of 100 at the tray's origin. At a nearness of
    // 10 the divisor is 0.55 and the edge about 182. Without the limit, the divisor would reach 0
    // at about 22 edges and then turn negative.
    const float edge =
        GetNode().Size().x / trayWidth / (1 - Perspective * std::min(TowardsViewer(pose.position), NearestDrawn));
    return {GetNode().LocalRect().Center() + OnScreen(pose.position) * edge, edge};
}

void DiceRollerView::Show(std::vector<DicePose> resting, float newTrayWidth) {
    // Without frames IsPlaying is false, so Update leaves the new poses alone.
    thrown = {};
    dices = std::move(resting);
    trayWidth = newTrayWidth;
    Redraw();
}

void DiceRollerView::Play(DiceRollerBakedData newThrow) {
    thrown = std::move(newThrow);
    trayWidth = thrown.options.width;
    restsAfter = thrown.RestsAfter();
    time = 0;
    dices.resize(thrown.frames.size());
    // The poses at time 0 are set at once, so the old dice are not seen for another frame.
    for (std::size_t i = 0; i < dices.size(); ++i) dices[i] = thrown.PoseAt(i, 0);
    Redraw();
}

void DiceRollerView::Update() {
    if (!IsPlaying()) return;
    time += Time::Delta();
    // The poses must be taken before the frames are dropped below. The last ones stay in `dices`,
    // so the dice remain in sight after the throw.
    for (std::size_t i = 0; i < dices.size(); ++i) dices[i] = thrown.PoseAt(i, time);
    if (time >= restsAfter) thrown = {};
    Redraw();
}

void DiceRollerView::OnClick(const PointerEvent& event) {
    if (IsPlaying()) return;
    const Vector2 place = event.PositionOn(GetNode());
    std::size_t nearest = dices.size();
    float distance = 0.85f;  // in edges; a finger need not be exact
    for (std::size_t i = 0; i < dices.size(); ++i) {
        const Projection seen = Project(dices[i]);
        // Measured in edges of this die, so that a die which looks larger also has a larger area
        // to tap.
        const float away = (seen.place - place).Length() / seen.edge;
        if (away >= distance) continue;
        // The limit shrinks with each hit, so the nearest die wins where areas overlap; of two
        // equally near ones it is the earlier. A tap farther than 0.85 edges from all of them does
        // nothing.
        distance = away;
        nearest = i;
    }
    if (nearest < dices.size()) DiceClicked.Raise(nearest);
}

// --- Drawing

std::vector<DicePose> DiceRollerView::FromFarToNear() const {
    // Sorts a copy: the order of `dices` gives the places that DiceClicked reports.
    std::vector<DicePose> sorted = dices;
    std::ranges::sort(sorted, {}, [](const DicePose& pose) { return TowardsViewer(pose.position); });
    return sorted;
}

void DiceRollerView::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    const std::vector<DicePose> sorted = FromFarToNear();
    // All shadows come before the first die, or a shadow could darken a die drawn earlier.
    for (const DicePose& pose : sorted) DrawShadow(list, world, paint, pose);
    for (const DicePose& pose : sorted) DrawDice(list, world, paint, pose);
}

// The higher a die is, the larger and the fainter is its shadow.
void DiceRollerView::DrawShadow(DrawingList& list, const Matrix& world, const Paint& paint,
                                const DicePose& pose) const {
    constexpr int Parts = 20;
    // The centre of a level die at rest is half an edge up, which counts as height 0. At height 1,
    // the shadow's radius grows from 0.98 to 1.08 edges and its opacity falls from 0.62 to about
    // 0.36.
    const float height = std::max(pose.position[1] - 0.5f, 0.f);
    const Projection ground = Project({{pose.position[0] + 0.1f + height * 0.12f, 0, pose.position[2] - 0.08f}, {}});
    const float radius = ground.edge * (0.98f + height * 0.1f);
    const Color dark = Color::FromBytes(0x06182cff).WithAlpha(0.62f / (1 + height * 0.7f));
    std::vector<DrawingList::Corner> corners;
    for (int part = 0; part < Parts; ++part) {
        // Each part is a triangle from the dark middle to a clear rim, so the shadow fades
        // outwards. The rim is flattened by ViewDown, as a circle on the ground looks from this
        // angle.
        corners.push_back({ground.place, dark});
        for (const int end : {part, part + 1}) {
            const float angle = static_cast<float>(end) * 2 * std::numbers::pi_v<float> / Parts;
            const Vector2 edge = Vector2(std::cos(angle), std::sin(angle) * ViewDown) * radius;
            corners.push_back({ground.place + edge, dark.WithAlpha(0)});
        }
    }
    list.DrawTriangles(world, corners, paint);
}

void DiceRollerView::DrawDice(DrawingList& list, const Matrix& world, const Paint& paint, const DicePose& pose) const {
    const Projection seen = Project(pose);
    for (int value = 1; value <= 6; ++value) {
        const DiceVector face = pose.DirectionOf(value);
        const Sprite* const picture = Runtime::Get().Sprites().Find(side + std::to_string(value));
        // A cube's visible sides do not cover each other, so skipping those turned away is enough
        // and the sides need no sorting.
        if (TowardsViewer(face) <= 0 || !picture) continue;
        const DiceVector onDie = DicePose::FaceOf(value);
        // The axis on which this side lies; the other two, in cyclic order, span its picture. For
        // a side on axis 1, axis 2 points right and axis 0 up.
        const int axis = onDie[0] != 0 ? 0 : onDie[1] != 0 ? 1 : 2;
        const Vector2 middle = seen.place + OnScreen(face) * (seen.edge / 2);
        const Vector2 right = OnScreen(pose.axes[(axis + 1) % 3]) * (seen.edge / 2);
        const Vector2 up = OnScreen(pose.axes[(axis + 2) % 3]) * (seen.edge / 2);
        const float light = Brightness(face);
        const Color color{light, light, light};
        const std::array<DrawingList::Corner, 4> corners = {{{middle - right - up, color, {0, 1}},
                                                             {middle + right - up, color, {1, 1}},
                                                             {middle + right + up, color, {1, 0}},
                                                             {middle - right + up, color, {0, 0}}}};
        // Two triangles that share the diagonal from corner 0 to corner 2 make up the square.
        const std::array<DrawingList::Corner, 6> triangles = {corners[0], corners[1], corners[2],
                                                              corners[0], corners[2], corners[3]};
        list.DrawTriangles(world, triangles, paint, picture);
        std::array<Vector2, 5> outline;
        // The fifth point is the first again (4 % 4 = 0), which closes the outline.
        for (int i = 0; i < 5; ++i) outline[i] = corners[i % 4].place.Flat();
        Paint edge = paint;
        edge.color = paint.color * Color::FromBytes(0xb08a5cff);
        list.DrawLine(world, outline, seen.edge * 0.035f, edge);
    }
}

void DiceRollerView::Describe(Fields& field) {
    Graphic::Describe(field);
    field("side", side);
}

}  // namespace MissionPursuit
