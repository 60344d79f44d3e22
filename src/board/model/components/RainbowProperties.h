#pragma once

#include "foundation/base/ComponentSystem.h"

class TileRainbowProperties : public Component {
  public:
    // Whether a rainbow that is swapped with the tile goes off, and which other tiles it then strikes.
    enum class MatchingRule {
        None = 0,
        MatchWithRainbowNoOtherMatches = 1,
        MatchWithRainbowFindOtherMatchesBySameColor = 2,
        MatchWithRainbowFindOtherMatchesBySameType = 3,
    };

    explicit TileRainbowProperties(MatchingRule matchingRule) : matchingRule(matchingRule) {}

    bool DoesMatchWithRainbow() const { return matchingRule != MatchingRule::None; }

    MatchingRule matchingRule;
};
