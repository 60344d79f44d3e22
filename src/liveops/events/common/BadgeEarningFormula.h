#pragma once

#include <vector>

#include "board/model/DifficultyLevel.h"
#include "kit/Describe.h"

// What a win brings to who has lost the level at least so often.
struct LevelMinLoseCondition {
    int minLoseCount = 0;
    int earnableBadgesCount = 0;

    void Describe(Fields& field);
};
struct LevelDifficultyCondition {
    DifficultyLevel levelDifficulty = DifficultyLevel::Normal;
    std::vector<LevelMinLoseCondition> levelMinLoseConditions;

    void Describe(Fields& field);
};

// How many badges a won level is worth, as servers say it of several events.
struct BadgeEarningFormula {
    std::vector<LevelDifficultyCondition> levelDifficultyConditions;

    int BadgesFor(DifficultyLevel difficulty, int losses) const;  // data without any condition give none

    void Describe(Fields& field);
};
