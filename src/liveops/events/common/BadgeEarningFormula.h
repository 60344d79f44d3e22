#pragma once

#include <vector>

#include "kit/Describe.h"

struct OrdinaryLevel;

// A level that can still be played as a challenge is a kind of its own in some events, and very hard in the others.
enum class EarningDifficulty { Normal = 0, Hard = 1, VeryHard = 2, Challenge = 3 };

// What a win brings to who has lost the level at least so often.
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

// How many badges a won level is worth, as servers say it of several events.
struct BadgeEarningFormula {
    std::vector<LevelDifficultyCondition> levelDifficultyConditions;
    std::vector<int> streakMultiplier;  // by wins in a row before this one, the last for all further ones; may be empty
    bool areChallengesApart = false;    // the event's own rule, no part of the data

    // Data without any condition give none.
    int BadgesFor(const OrdinaryLevel& level, int losses, int winsInARow = 0) const;
    int MultiplierAfter(int winsInARow) const;

    void Describe(Fields& field);
};
