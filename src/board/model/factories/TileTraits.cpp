/*
 * Translates a TileTraits mask into component objects and attaches them to a tile. The constructor
 * fills the components from their flags, and AddTo hands out pointers to these members, so a
 * TileProperties must live as long as the tile that uses it.
 */
#include "board/model/factories/TileTraits.h"

#include <array>
#include <span>

#include "board/model/Tile.h"

namespace {

using MatchingRule = TileRainbowProperties::MatchingRule;

// The order of the tests decides when a mask holds several rainbow flags: RainbowAlone wins over
// RainbowByColor, and that over RainbowByKind.
MatchingRule RuleOf(TileTraits traits) {
    if (traits & RainbowAlone) return MatchingRule::MatchWithRainbowNoOtherMatches;
    if (traits & RainbowByColor) return MatchingRule::MatchWithRainbowFindOtherMatchesBySameColor;
    if (traits & RainbowByKind) return MatchingRule::MatchWithRainbowFindOtherMatchesBySameType;
    return MatchingRule::None;
}

}  // namespace

// Each component is built whether its flags are set or not. For Obstacle | Falls, which is 1921,
// traits & Falls gives 1 and traits & Swaps gives 0.
TileProperties::TileProperties(TileTraits traits, TileColor color)
    : physical(traits & Falls, traits & LetsTilesFallThrough),
      matching(traits & LetsMatchesThrough),
      interaction(traits & Swaps),
      rainbow(RuleOf(traits)),
      powerUp(traits & TakesHammer),
      defaultHit(traits & TakesDirectHits, traits & TakesSideHits, traits & StopsSideHits, traits & LetsHitsThrough),
      honey(traits & TakenByHoney),
      butterfly(traits & GivesWayToButterflies),
      vacuumCleaner(traits & VacuumedAtOnce),
      ivy(traits & TakenByIvy),
      roots(traits & TakenByRoots),
      color(color) {}

// ownHit fills the slot of the hit properties, so defaultHit reaches the tile only when it is
// passed in itself. Without a colour, the span stops after 11 pointers and the colour member stays
// unattached.
void TileProperties::AddTo(Tile& tile, TileHitProperties& ownHit) {
    const std::array<Component*, 12> components = {&physical, &matching,  &interaction,   &rainbow, &powerUp, &ownHit,
                                                   &honey,    &butterfly, &vacuumCleaner, &ivy,     &roots,   &color};
    tile.AddComponents(std::span(components).first(isColored ? 12 : 11));  // the colour comes last
}
