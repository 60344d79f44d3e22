#pragma once

#include <optional>

#include "board/model/DifficultyLevel.h"

// The level that the player is in or comes to next, as events count it: the next one of the campaign, or the chosen one
// of the neighbourhood challenge.
struct OrdinaryLevel {
    static std::optional<OrdinaryLevel> Current();  // none in the levels of other features

    int number = 0;
    DifficultyLevel difficulty = DifficultyLevel::Normal;
    bool isChallenge = false;  // it can still be played as one
};
