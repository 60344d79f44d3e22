#pragma once

#include <vector>

#include "social/NeighborhoodChallengeSettings.h"

// Draws the next level from those that the player has passed. It stays the same until the player wins it or pays for
// another.
class NeighborhoodChallengeLevelSelector {
  public:
    explicit NeighborhoodChallengeLevelSelector(const NeighborhoodChallengeSettings::LevelSelection& settings)
        : settings(settings) {}

    int SelectedLevel() const;  // its index
    void SetSelectedLevel(int index);
    void InitializeSelection();  // draws one if there is none
    void ForceSelectNewLevel() { SetSelectedLevel(GetNewLevelIndex()); }

    int GetNewLevelIndex() const;                      // not the selected one, unless there is no other
    std::vector<float> CalculateLevelsWeight() const;  // begins with the first level that can be drawn
    float LevelDifficultyOf(int levelIndex) const;

  private:
    const NeighborhoodChallengeSettings::LevelSelection settings;
};
