/*
 * Keeps the hits left on each rope of a blanket and decides which rope a hit reaches.
 * GetActualHitDirection picks a rope without changing it, HitFromDirection takes one hit from a
 * rope, and ShouldGetReadyForDestroy tells when none has hits left.
 */
#include "board/model/kinds/Blanket.h"

#include <algorithm>
#include <array>
#include <vector>

#include "board/model/LevelMemory.h"
#include "kit/Type.h"

const Named<Blanket, Tile> named("Zoror3.Game.Gameplay.Tiles.Blanket");

Blanket::Blanket(const OrderedMap<BlanketRopeDirection, int>& ropeHitsByDirection)
    : random(LevelMemory::Newest().random), ropeCurrentHits(ropeHitsByDirection) {}

// A rope that was never given counts as one with no hits left.
int Blanket::GetRopeHitsRemaining(BlanketRopeDirection ropeDirection) const {
    const auto rope = ropeCurrentHits.find(ropeDirection);
    return rope == ropeCurrentHits.end() ? 0 : rope->second;
}

// A count stops at 0, and a rope that is not in the map is ignored.
void Blanket::HitFromDirection(BlanketRopeDirection ropeDirection) {
    const auto rope = ropeCurrentHits.find(ropeDirection);
    if (rope != ropeCurrentHits.end() && rope->second > 0) --rope->second;
}

BlanketRopeDirection Blanket::GetActualHitDirection(Direction direction) const {
    using enum BlanketRopeDirection;
    // For each Direction, the ropes that a hit from there can reach. The first one that is left is hit.
    static constexpr std::array<std::array<BlanketRopeDirection, 3>, 5> reached = {{
        {},
        {Up, UpLeft, UpRight},
        {Down, DownLeft, DownRight},
        {Left, UpLeft, DownLeft},
        {Right, UpRight, DownRight},
    }};
    // A hit without a direction can reach any rope that is left, so chance decides.
    if (direction == Direction::None) return GetRandomAvailableDirection();
    // The order within a row is the priority. In the row that starts with Up, if Up has 0 hits
    // left and UpLeft has 2, the result is UpLeft. None means that no rope within reach is left,
    // even if others still hold.
    for (BlanketRopeDirection rope : reached.at(static_cast<std::size_t>(direction)))
        if (GetRopeHitsRemaining(rope) > 0) return rope;
    return None;
}

BlanketRopeDirection Blanket::GetRandomAvailableDirection() const {
    std::vector<BlanketRopeDirection> available;
    for (const auto& [direction, hits] : ropeCurrentHits)
        if (hits > 0) available.push_back(direction);
    // The empty list is handled first, so that Index is never asked to choose among zero ropes.
    return available.empty() ? BlanketRopeDirection::None : available[random.Index(available.size())];
}

// Also true for a blanket without ropes, since all_of holds for an empty map.
bool Blanket::ShouldGetReadyForDestroy() const {
    return std::ranges::all_of(ropeCurrentHits, [](const auto& rope) { return rope.second < 1; });
}
