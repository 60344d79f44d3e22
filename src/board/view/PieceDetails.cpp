#include "board/view/PieceDetails.h"

#include <fmt/format.h>

#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/Duck.h"
#include "board/model/kinds/IceMaker.h"
#include "board/model/kinds/LemonadeTray.h"
#include "board/model/kinds/TileSources.h"
#include "board/view/BoardDimensions.h"
#include "board/view/MoldeDatabases.h"
#include "board/view/PieceState.h"

namespace {

using Details = std::vector<PieceDetail>;

// One beside the other, around the middle.
Vector2 InRow(std::size_t index, std::size_t count, Vector2 step) {
    return step * (float(index) - float(count - 1) / 2);
}

void Add(const Cake& cake, Details& details) {
    const std::size_t count = cake.RemainingColors().size();
    for (const TileColor color : cake.RemainingColors())
        details.push_back({.drawing = fmt::format("board/cake-slice-{}-{}", LowerNameOf(color), count),
                           .angle = -360.f * float(details.size()) / float(count)});
}

void Add(const Duck& duck, Details& details) {
    for (const DuckItem& item : duck.GetChildItems())
        details.push_back({.drawing = DrawingOf(*item.Item, item.Color),
                           .place = InRow(details.size(), duck.GetChildItems().size(), {22, 0}) - Vector2(0, 20),
                           .scale = 0.36f});
}

void Add(const TileSourceCreator& source, Details& details) {
    for (const Type* kind : source.GetSourceTypes())
        details.push_back({.drawing = DrawingOf(*kind, TileColor::Red),
                           .place = InRow(details.size(), source.GetSourceTypes().size(), {18, 0}) + Vector2(0, 7),
                           .scale = 0.32f});
}

void Add(const LemonadeTray& tray, Details& details) {
    const int count = std::min(tray.GetRemainingLemonadesToPop(), 9);
    const int columns = count > 4 ? 3 : 2;
    for (int i = 0; i < count; ++i)
        details.push_back({.drawing = "board/lemonade",
                           .place = Vector2(float(i % columns) - float(columns - 1) / 2, 0.5f - float(i / columns)) *
                                    (80.f / float(columns)),
                           .scale = columns > 2 ? 0.42f : 0.55f});
}

// The drawing has all nine cubes.
void Add(const IceMakerMainTile& maker, Details& details) {
    for (int i = std::max(maker.GetRemainedIceCount(), 0); i < 9; ++i)
        details.push_back({.place = Vector2(float(i % 3 - 1) * 25 - 0.5f, float(1 - i / 3) * 23 - 9.5f),
                           .color = Color::FromBytes(0x1f4f8cff),
                           .size = {24, 22}});
}

template <class... Kinds>
void AddFirst(const BasicEntity& piece, Details& details) {
    const auto tryAdd = [&]<class Kind>(Ptr<const Kind> found) {
        if (found) Add(*found, details);
        return bool(found);
    };
    (tryAdd(As<const Kinds>(piece)) || ...);
}

}  // namespace

std::vector<PieceDetail> DetailsOf(const BasicEntity& piece) {
    Details details;
    AddFirst<Cake, Duck, TileSourceCreator, LemonadeTray, IceMakerMainTile>(piece, details);
    return details;
}
