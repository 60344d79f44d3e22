/*
 * Divides the map into square cells, marks those that are blocked, and finds ways over the rest.
 * The first call of WayBetween fills the marks from the map's pictures, and later calls reuse
 * them. Steps then searches from cell to cell, and WayBetween reduces the result to the few points
 * where the walker turns. Clicks on the ground itself are turned into places on the map and raised
 * through Tapped.
 */
#include "map/people/MapGround.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <queue>

#include "kit/ValueType.h"
#include "map/State_Map.h"
#include "map/camera/MapCameraController.h"
#include "map/scenery/MapLook.h"
#include "map/scenery/MapPictures.h"

const Named<MapGround, Base> named("MapGround");

namespace {

constexpr float Shoulder = 0.4f;   // how close people come to things
constexpr float RiverBank = 1.2f;  // how far the water lies within the brook's pieces

}  // namespace

void MapGround::OnCreated() {
    // The default area of 90 by 95 units gives 180 columns and 190 rows.
    columns = int(area.width / CellSize);
    rows = int(area.height / CellSize);
}

// Rect's y stands for z here. Rounding down matters at the edge: with x = 109.9 and an area from
// 110, the result is -1 and Has rejects it, while plain truncation would give column 0. With x =
// 110.7 it is column 1, whose middle PlaceOf puts at 110.75.
MapGround::Cell MapGround::CellAt(Vector3 place) const {
    return {int(std::floor((place.x - area.x) / CellSize)), int(std::floor((place.z - area.y) / CellSize))};
}

Vector3 MapGround::PlaceOf(Cell cell) const {
    return {area.x + (float(cell.x) + 0.5f) * CellSize, 0, area.y + (float(cell.z) + 0.5f) * CellSize};
}

// A positive margin widens the marked rectangle on all sides and a negative one shrinks it. Cells
// beyond the map are skipped, so things may stick out over its edge.
void MapGround::Mark(Vector3 corner, Vector2 foot, float margin, bool isFree) const {
    const Cell first = CellAt(corner - Vector3(margin, 0, margin));
    const Cell last = CellAt(corner + Vector3(foot.x + margin, 0, foot.y + margin));
    for (int z = first.z; z <= last.z; ++z)
        for (int x = first.x; x <= last.x; ++x)
            if (Has({x, z})) free[std::size_t(z * columns + x)] = isFree;
}

// Later marks overwrite earlier ones, so the brook has to be blocked before a bridge frees the
// cells over it. The node must lie below a State_Map.
void MapGround::FindFreeCells() const {
    free.assign(std::size_t(columns * rows), true);
    const State_Map& map = *GetNode().FindAbove<State_Map>();
    const MapPictures& pictures = map.Pictures();
    if (hasBrook)
        for (const MapPictures::Spot& spot : pictures.brook)
            if (const auto piece = pictures.pieces.find(spot.piece); piece != pictures.pieces.end())
                Mark(spot.Place(), piece->second.foot, -RiverBank, false);
    for (const MapPictures::Spot& tree : pictures.trees)
        if (const auto piece = pictures.pieces.find(tree.piece); piece != pictures.pieces.end())
            Mark(tree.Place(), piece->second.foot * tree.scale, Shoulder, false);
    for (const Ref<MapPlace>& place : map.GetNode().FindAll<MapPlace>(Search::Everything)) {
        const auto thing = pictures.things.find(place->Thing());
        // Things without a standing picture block nothing.
        if (thing == pictures.things.end() || thing->second.standing.size == Vector2()) continue;
        const bool isPassed = std::ranges::find(passedThrough, place->Thing()) != passedThrough.end();
        if (isPassed && place->Thing() != "bridge") continue;  // a bridge also frees the water below it
        Mark(thing->second.Place(), thing->second.foot, isPassed ? 0 : Shoulder, isPassed);
        for (const MapPictures::Spot& more : thing->second.also)
            Mark(more.Place(), thing->second.foot, Shoulder, false);
    }
}

bool MapGround::IsStraightFree(Vector3 from, Vector3 to) const {
    const Vector3 way = to - from;
    // The added step keeps the samples less than half a cell apart and prevents a division by zero
    // when both places are equal. One unit gives 5 steps of 0.2.
    const int steps = int(way.Length() / (CellSize / 2)) + 1;
    for (int i = 0; i <= steps; ++i)
        if (!IsFree(CellAt(from + way * (float(i) / float(steps))))) return false;
    return true;
}

// The shortest way over the free cells. If the goal itself is blocked, the way ends at the cell that is nearest to it.
std::vector<Vector3> MapGround::Steps(Cell from, Cell to) const {
    struct Open {
        float cost;  // the way so far plus the shortest possible rest
        Cell cell;
        // Reversed, because priority_queue puts the greatest element on top and the cheapest cell
        // is needed there.
        bool operator<(const Open& other) const { return cost > other.cost; }
    };
    const auto index = [this](Cell cell) { return std::size_t(cell.z * columns + cell.x); };
    const auto distance = [](Cell a, Cell b) { return std::hypot(float(a.x - b.x), float(a.z - b.z)); };
    std::vector<float> lengths(free.size(), -1);  // of the shortest way to each cell so far; -1: not reached
    std::vector<Cell> before(free.size());        // the cell from which that way comes
    std::priority_queue<Open> open;
    lengths[index(from)] = 0;
    open.push({distance(from, to), from});
    Cell nearest = from;
    // Ends as soon as the goal is taken from the queue. If it is never reached, the queue runs
    // empty after all reachable cells, and nearest holds the one closest to the goal. If start and
    // goal share a cell, the loop does not run and the result is empty.
    while (!open.empty() && !(nearest == to)) {
        const Cell cell = open.top().cell;
        open.pop();
        if (distance(cell, to) < distance(nearest, to)) nearest = cell;
        for (int dz = -1; dz <= 1; ++dz)
            for (int dx = -1; dx <= 1; ++dx) {
                const Cell next{cell.x + dx, cell.z + dz};
                // The start cell is never tested, so somebody who stands in a blocked cell can
                // still walk out of it.
                if (!IsFree(next)) continue;
                const float length = lengths[index(cell)] + distance(cell, next);
                // A cell may be queued several times with ever shorter ways. The start keeps
                // length 0 and so never gets a predecessor, which ends the walk back below.
                if (lengths[index(next)] >= 0 && lengths[index(next)] <= length) continue;
                lengths[index(next)] = length;
                before[index(next)] = cell;
                open.push({length + distance(next, to), next});
            }
    }
    std::vector<Vector3> steps;
    for (Cell cell = nearest; !(cell == from); cell = before[index(cell)]) steps.push_back(PlaceOf(cell));
    std::ranges::reverse(steps);
    return steps;
}

std::vector<Vector3> MapGround::WayBetween(Vector3 from, Vector3 to) const {
    if (free.empty()) FindFreeCells();
    if (!Has(CellAt(from)) || !Has(CellAt(to))) return {};
    std::vector<Vector3> steps = Steps(CellAt(from), CellAt(to));
    if (!steps.empty() && IsFree(CellAt(to))) steps.back() = to;
    std::vector<Vector3> turns;
    // Takes the farthest step that can be reached in a straight line, then goes on from there. If
    // of four steps the third is the last one in sight, the turns are the third and the fourth.
    // When no line is free, as from a blocked start, the very next step is taken, so the loop
    // always advances.
    for (std::size_t at = 0; at < steps.size();) {
        std::size_t next = steps.size() - 1;
        while (next > at && !IsStraightFree(turns.empty() ? from : turns.back(), steps[next])) --next;
        turns.push_back(steps[next]);
        at = next + 1;
    }
    return turns;
}

void MapGround::OnClick(const PointerEvent& event) {
    if (event.target != Ref<Node>(GetNode())) return;
    const State_Map& map = *GetNode().FindAbove<State_Map>();
    Tapped.Raise(map.GetCameraController().GetMapCamera().GroundAt(event.position));
}

void MapGround::Describe(Fields& field) {
    Base::Describe(field);
    field("area", area);
    field("passedThrough", passedThrough);
    field("hasBrook", hasBrook);
}
