#pragma once

#include <vector>

#include "board/engine/DifficultyDetector.h"
#include "kit/Describe.h"
#include "kit/Question.h"

// As the server sends them.
struct DynamicDifficultyReward {
    void Describe(Fields& field);

    int neededPassedTimeSeconds = 0;  // since the difficulty was detected
    int infiniteLifeRewardDuration = 0;
    float rainbowFactorCoefficient = 1;
};
struct DynamicDifficultyConfig {
    void Describe(Fields& field);

    int neededLooseCount = 0;
    std::vector<DynamicDifficultyReward> rewards;
};

// Makes the game easier for a player who kept failing and comes back after a pause: lives without end for a while, and
// rainbows that come faster until a level of the campaign is won.
class DynamicDifficultyManager : public virtual Service {
  public:
    DynamicDifficultyManager(const DynamicDifficultyConfig& config, Question<bool> isInCampaignLevel);

    // By how much more explosives fill the rainbow meter in the level that is played.
    float EffectiveRainbowAddValueFactor() const;

    // The seconds of endless lives that the main menu is to give. Whoever gives them stores a 0 in the same write.
    const PersistentInt infiniteLifeToGive{"DynamicDifficulty_InfiniteLifeToGive"};

  private:
    void OnLevelEnded(const LevelEndedEvent& ended);
    void TryActivating(const std::vector<DynamicDifficultyReward>& rewards);

    const Question<bool> isInCampaignLevel;
    DifficultyDetector difficultyDetector;
    Hears<LevelEndedEvent> levelEnded{*this, &DynamicDifficultyManager::OnLevelEnded};
};
