#pragma once

#include <vector>

#include "social/NeighborhoodChallengeSettings.h"

// Draws the level that is played from those that the player has passed. It stays until it is won or paid for.
class NeighborhoodChallengeLevelSelector {
  public:
    explicit NeighborhoodChallengeLevelSelector(const NeighborhoodChallengeSettings::LevelSelection& settings)
        : settings(settings) {}

    int SelectedLevel() const;  // its index
    void SetSelectedLevel(int index);
    void InitializeSelection();  // draws one if there is none
    void ForceSelectNewLevel() { SetSelectedLevel(GetNewLevelIndex()); }

    int GetNewLevelIndex() const;
    std::vector<float> CalculateLevelsWeight() const;  // from the first level on that can be drawn
    float LevelDifficultyOf(int levelIndex) const;

  private:
    const NeighborhoodChallengeSettings::LevelSelection settings;
};
