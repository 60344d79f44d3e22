#pragma once

#include <vector>

#include "board/engine/DifficultyDetector.h"
#include "kit/Describe.h"
#include "kit/Question.h"

// As the server sends them.
struct DynamicDifficultyReward {
    void Describe(Fields& field);

    int neededPassedTimeSeconds = 0;     // since the difficulty was detected
    int infiniteLifeRewardDuration = 0;  // in seconds
    float rainbowFactorCoefficient = 1;
};
struct DynamicDifficultyConfig {
    void Describe(Fields& field);

    int neededLooseCount = 0;
    std::vector<DynamicDifficultyReward> rewards;
};

// Makes the game easier for a player who kept failing and comes back after a break: the player gets unlimited lives for
// a while, and rainbows come faster until a level of the campaign is won.
class DynamicDifficultyManager : public virtual Service {
  public:
    DynamicDifficultyManager(const DynamicDifficultyConfig& config, Question<bool> isInCampaignLevel);

    // The factor by which explosives fill the rainbow meter faster in the current level.
    float EffectiveRainbowAddValueFactor() const;

    // How many seconds of unlimited lives the main menu still has to give. The code that gives them must store 0 here
    // in the same write.
    const PersistentInt infiniteLifeToGive{"DynamicDifficulty_InfiniteLifeToGive"};

  private:
    void OnLevelEnded(const LevelEndedEvent& ended);
    void TryActivating(const std::vector<DynamicDifficultyReward>& rewards);

    const Question<bool> isInCampaignLevel;
    DifficultyDetector difficultyDetector;
    Hears<LevelEndedEvent> levelEnded{*this, &DynamicDifficultyManager::OnLevelEnded};
};
