#pragma once

#include <optional>

#include "board/model/DifficultyLevel.h"

// The current or next level, for events that count levels: the next one of the campaign, or the one chosen in the
// neighbourhood challenge.
struct OrdinaryLevel {
    static std::optional<OrdinaryLevel> Current();  // none in the levels of other features

    int number = 0;
    DifficultyLevel difficulty = DifficultyLevel::Normal;
    bool isChallenge = false;  // it can still be played as a challenge
};
