#pragma once

#include <optional>

#include "board/model/DifficultyLevel.h"

namespace SeasonPass {

// The level that the player is in or comes to next, where badges can be earned: the next one of the campaign, or the
// chosen one of the neighbourhood challenge.
struct SeasonPassLevel {
    static std::optional<SeasonPassLevel> Current();  // none in the levels of other features

    int number = 0;
    DifficultyLevel difficulty = DifficultyLevel::Normal;
    bool isChallenge = false;  // it can still be played as one
};

}  // namespace SeasonPass
