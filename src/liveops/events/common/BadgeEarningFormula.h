#pragma once

#include <vector>

#include "kit/Describe.h"

struct OrdinaryLevel;

// A level that can still be played as a challenge has its own difficulty in some events, and is very hard in others.
enum class EarningDifficulty { Normal = 0, Hard = 1, VeryHard = 2, Challenge = 3 };

// What a win brings once the level has been lost at least `minLoseCount` times.
struct LevelMinLoseCondition {
    int minLoseCount = 0;
    int earnableBadgesCount = 0;

    void Describe(Fields& field);
};
struct LevelDifficultyCondition {
    EarningDifficulty levelDifficulty = EarningDifficulty::Normal;
    std::vector<LevelMinLoseCondition> levelMinLoseConditions;

    void Describe(Fields& field);
};

// How many badges a won level is worth, in the form in which the servers of several events send it.
struct BadgeEarningFormula {
    std::vector<LevelDifficultyCondition> levelDifficultyConditions;
    // Factors by the wins in a row before this one. Longer runs use the last one. If there are none, the factor is 1.
    std::vector<int> streakMultiplier;
    bool hasChallengeDifficulty = false;  // set by the event, not by the server's data

    // Returns 0 if the data contain no conditions.
    int BadgesFor(const OrdinaryLevel& level, int losses, int winsInARow = 0) const;
    int MultiplierAfter(int winsInARow) const;

    void Describe(Fields& field);
};
