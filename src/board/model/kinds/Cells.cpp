/*
 * Works out cell properties that depend on what else shares the square, or on a direction.
 */
#include <fmt/format.h>
#include <stdexcept>

#include "board/model/CellStack.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/LilyPads.h"
#include "kit/EnumNames.h"

// Functions of the cells in Buried.h, Grounds.h and Growths.h.

bool RiverCell::CanContainTile() const {
    // An attached pad is enough by itself; a bud counts only once fully grown.
    if (Parent()->HasAttachment<LilyPad>()) return true;
    const Ptr<LilyPadBud> bud = Parent()->GetAttachment<LilyPadBud>();
    return bud && bud->IsFullyGrown();
}

bool GrassCell::HasUnderlyingMushroom() const {
    // Looks through the whole stack, not just the cells below the grass.
    for (const Cell& cell : Parent()->Stack())
        if (As<MushroomMainCell>(cell)) return true;
    return false;
}

// Scale 2 gives {2, 4} for Down and {4, 2} for Right.
Size AbstractArtifactMainCell::CalculateSize(::Direction direction, int scale) {
    if (direction == Direction::Down) return {scale, 2 * scale};
    if (direction == Direction::Right) return {2 * scale, scale};
    throw std::invalid_argument(fmt::format("Direction {} is not defined for Artifact", NameOf(direction)));
}
