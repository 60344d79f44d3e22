#pragma once

#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "social/NeighborhoodChallengeSettings.h"

// Draws the next level from those that the player has passed. It stays the same until the player wins it or pays for
// another. A level that was won is replaced when the lobby opens, so that whatever follows the win still knows it.
class NeighborhoodChallengeLevelSelector {
  public:
    explicit NeighborhoodChallengeLevelSelector(const NeighborhoodChallengeSettings::LevelSelection& settings)
        : settings(settings) {}

    int SelectedLevel() const;  // its index
    void SetSelectedLevel(int index);
    void InitializeSelection();  // draws one if there is none, or if it was won
    void MarkAsWon() { isWon.Set(true); }
    void ForceSelectNewLevel() { SetSelectedLevel(GetNewLevelIndex()); }

    int GetNewLevelIndex() const;                      // not the selected one, unless there is no other
    std::vector<float> CalculateLevelsWeight() const;  // begins with the first level that can be drawn
    float LevelDifficultyOf(int levelIndex) const;

  private:
    const NeighborhoodChallengeSettings::LevelSelection settings;
    const PersistentBool isWon{"NeighborhoodChallengeSelectedLevelIsWon"};
};
