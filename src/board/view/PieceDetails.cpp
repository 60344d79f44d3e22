/*
 * Turns the present state of a piece's model into a list of pictures and texts to lay over its
 * drawing. DetailsOf starts with an empty list and hands it to AddFirst, which finds the first
 * kind that fits the piece and calls the Add for it. Several of these use the length of the list
 * as the index of the next entry, so they need it empty at the start. Places are measured from the
 * piece's middle, with y growing upwards.
 */
#include "board/view/PieceDetails.h"

#include <cmath>
#include <fmt/format.h>
#include <numbers>

#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Obstacles.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/TableCloth.h"
#include "board/model/kinds/TileSources.h"
#include "board/view/BoardDimensions.h"
#include "board/view/MoldeDatabases.h"
#include "board/view/PieceState.h"

namespace {

using Details = std::vector<PieceDetail>;
constexpr float HalfSquare = BoardDimensions::CellSize / 2;

// The tint for drawings that have no color of their own. Other values, TileColor::None among them,
// give white, which is also the default of a PieceDetail.
Color ColorOf(TileColor color) {
    switch (color) {
        case TileColor::Blue:
            return Color::FromBytes(0x2f9bffff);
        case TileColor::Green:
            return Color::FromBytes(0x4fc52cff);
        case TileColor::Pink:
            return Color::FromBytes(0xff74bcff);
        case TileColor::Purple:
            return Color::FromBytes(0xa04dffff);
        case TileColor::Red:
            return Color::FromBytes(0xf4373fff);
        case TileColor::Yellow:
            return Color::FromBytes(0xffcc2eff);
        default:
            return Color::White;
    }
}

// The side on which it is, as an angle: up is 0, left is 90.
float AngleOf(Vector2 way) { return std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float>; }

// One beside the other, around the middle.
Vector2 InRow(std::size_t index, std::size_t count, Vector2 step) {
    // Three entries with a step of 18 land at -18, 0 and 18, two at -9 and 9, and a single one at
    // 0.
    return step * (float(index) - float(count - 1) / 2);
}

void Add(const Cake& cake, Details& details) {
    const std::size_t count = cake.RemainingColors().size();
    // The slices share the full circle evenly. The length of the list is read before the new slice
    // is added, so four slices get the angles 0, -90, -180 and -270.
    for (const TileColor color : cake.RemainingColors())
        details.push_back({.drawing = fmt::format("board/cake-slice-{}-{}", LowerNameOf(color), count),
                           .angle = -360.f * float(details.size()) / float(count)});
}

void Add(const BeachBallMainTile& ball, Details& details) {
    const std::size_t count = ball.RemainingColors().size();
    for (const TileColor color : ball.RemainingColors())
        details.push_back({.drawing = fmt::format("board/beach-ball-part-{}", count),
                           .angle = -360.f * float(details.size()) / float(count),
                           .color = ColorOf(color)});
    // This comes last so that it gets a node after those of the parts.
    details.push_back({.drawing = "board/beach-ball-shine"});
}

void Add(const Sand& sand, Details& details) {
    // Once the sand is destroyed, neither the heap nor the gem is added here.
    if (sand.IsDestroyed()) return;
    // Level 1 needs no heap. Higher levels stop at the third drawing, so level 5 also shows
    // sand-heap-3.
    if (sand.CurrentLevel() > 1)
        details.push_back({.drawing = fmt::format("board/sand-heap-{}", std::min(sand.CurrentLevel(), 3))});
    if (As<const SandWithGem>(sand)) details.push_back({.drawing = "board/sand-gem"});
}

void Add(const Blanket& blanket, Details& details) {
    for (const auto& [side, hits] : blanket.GetRopes()) {
        if (hits < 1) continue;
        const std::string_view name = NameOf(side);
        // The direction is read from the name of the side: "UpLeft" gives (-1, 1), and plain
        // "Left" gives (-1, 0). Renaming the values of that enum would move the ropes.
        const Vector2 way{float(name.ends_with("Right")) - float(name.ends_with("Left")),
                          float(name.starts_with("Up")) - float(name.starts_with("Down"))};
        // Diagonal ropes use 15 on both axes, which is about 21 from the middle, against 19 for
        // straight ones. "UpLeft" ends up at (-15, 15) with an angle of 45.
        details.push_back({.drawing = fmt::format("board/blanket-rope-{}", std::min(hits, 3)),
                           .place = way * (way.x != 0 && way.y != 0 ? 15.f : 19.f),
                           .angle = AngleOf(way)});
    }
}

void Add(const StitchBox& box, Details& details) {
    for (const auto& [tile, direction] : box.connectedTiles) {
        const IntVector2 way = OffsetOf(direction);
        // Half a square from the middle is the edge shared with the neighbor. The model's y runs
        // against the view's, so it is negated. A neighbor above or below turns the connector by
        // 90 degrees.
        details.push_back({.drawing = fmt::format("board/stitch-box-{}-connector", LowerNameOf(box.GetColor())),
                           .place = Vector2(float(way.x), float(-way.y)) * HalfSquare,
                           .angle = way.x == 0 ? 90.f : 0.f});
    }
}

void Add(const TileSourceCreator& source, Details& details) {
    // No tile exists yet whose color could be shown, so a kind with {color} in its drawing appears
    // in red. Two kinds stand at x -9 and 9, both 7 above the middle.
    for (const Type* kind : source.GetSourceTypes())
        details.push_back({.drawing = DrawingOf(*kind, TileColor::Red),
                           .place = InRow(details.size(), source.GetSourceTypes().size(), {18, 0}) + Vector2(0, 7),
                           .scale = 0.32f});
}

void Add(const TableClothMainTile& cloth, Details& details) {
    for (const TableClothTargetHandler* target : {&cloth.firstTarget, &cloth.secondTarget}) {
        if (!target->isActive) continue;
        const Vector2 place = PlaceOfBasket(cloth, *target);
        // Only some goals have a color. For the others TileColor::None is passed on.
        const auto colored = As<const ColoredGoalType>(target->goalType);
        details.push_back({.drawing = "board/basket", .place = place, .scale = 0.58f});
        details.push_back(
            {.drawing = DrawingOf(target->goalType.GoalObjectType(), colored ? colored->Color() : TileColor::None),
             .place = place + Vector2(0, 16),
             .scale = 0.42f});
        // The count below the basket is what is still missing, and it never drops below zero: a
        // target of 5 with a fill of 7 shows "0".
        details.push_back({.place = place - Vector2(0, 14),
                           .text = std::to_string(std::max(target->targetNumber - target->CurrentFill(), 0))});
    }
}

// The string to the balloon that it holds.
void Add(const BalloonTiedTile& weight, Details& details) {
    // The offset runs from the balloon to the weight, but the string has to run back. That flips
    // both axes, and the change to the view's upward y flips y once more, so only x is negated
    // here.
    const IntVector2 offset = weight.GetRelationalDirectionFromItsMainBalloonTile();
    const Vector2 way = Vector2(float(-offset.x), float(offset.y)) * BoardDimensions::CellSize;
    // A plain rectangle 3 wide and as long as the way, centered halfway along it and then lowered
    // by 16.
    details.push_back({.place = way / 2 - Vector2(0, 16),
                       .angle = AngleOf(way),
                       .color = Color::FromBytes(0xf3e3c2ff),
                       .size = {3, way.Length()}});
}

template <class... Kinds>
void AddFirst(const BasicEntity& piece, Details& details) {
    // The kind is deduced from the pointer. The fold with || below stops at the first kind that
    // fits, so a piece gets the details of one kind only, and the order of the list decides if
    // several would fit.
    const auto tryAdd = [&]<class Kind>(Ptr<const Kind> found) {
        if (found) Add(*found, details);
        return bool(found);
    };
    (tryAdd(As<const Kinds>(piece)) || ...);
}

}  // namespace

// A lone basket stands in the middle, two stand at x -28 and 28. The target is recognized by its
// address, so it must be the cloth's own member and not a copy.
Vector2 PlaceOfBasket(const TableClothMainTile& cloth, const TableClothTargetHandler& target) {
    if (!cloth.firstTarget.isActive || !cloth.secondTarget.isActive) return {};
    return {&target == &cloth.firstTarget ? -28.f : 28.f, 0};
}

std::vector<PieceDetail> DetailsOf(const BasicEntity& piece) {
    Details details;
    // A new kind needs its own Add above and a place in this list. Pieces of other kinds get an
    // empty list.
    AddFirst<Sand, Cake, BeachBallMainTile, Blanket, StitchBox, TileSourceCreator, TableClothMainTile, BalloonTiedTile>(
        piece, details);
    return details;
}
