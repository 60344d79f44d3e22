#include "board/view/PieceDetails.h"

#include <fmt/format.h>

#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/TileSources.h"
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

void Add(const TileSourceCreator& source, Details& details) {
    for (const Type* kind : source.GetSourceTypes())
        details.push_back({.drawing = DrawingOf(*kind, TileColor::Red),
                           .place = InRow(details.size(), source.GetSourceTypes().size(), {18, 0}) + Vector2(0, 7),
                           .scale = 0.32f});
}

}  // namespace

std::vector<PieceDetail> DetailsOf(const BasicEntity& piece) {
    Details details;
    if (const auto cake = As<const Cake>(piece)) Add(*cake, details);
    if (const auto source = As<const TileSourceCreator>(piece)) Add(*source, details);
    return details;
}
