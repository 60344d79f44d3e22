#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"

// The designers' values.
struct NeighborhoodChallengeSettings {
    // Which of the passed levels are drawn: those whose difficulty is close to the normal one.
    struct LevelSelection {
        float normalDifficulty = 0.5f;
        int selectionLevelOffset = 0;  // the first level that can be drawn
        float defaultDifficulty = 0.5f;
        std::vector<float> levelsDifficulty;  // of the first levels; all others have the default

        void Describe(Fields& field);
    };

    bool isEnabled = false;
    int activationTask = 0;        // the story's task that must be done first
    int activationLevelIndex = 0;  // the level that must be reached first
    int levelChangingCost = 0;     // in coins
    float ticketRegenerationDurationInSeconds = 0;
    LevelSelection levelSelection;

    void Describe(Fields& field);
};

// What a server configures.
struct NeighborhoodChallengeServerConfig {
    struct LeaderboardSpecialRankIcon {
        int rank = 0;
        struct SpriteAsset {
            std::string resourcePath;

            void Describe(Fields& field);
        } spriteAsset;

        void Describe(Fields& field);
    };

    int maxTicket = 5;
    std::vector<LeaderboardSpecialRankIcon> specialRankIcons;

    std::string GetSpecialRewardIconByRank(int targetRank) const;  // empty without one

    void Describe(Fields& field);
};
