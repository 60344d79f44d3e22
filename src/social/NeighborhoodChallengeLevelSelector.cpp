/*
 * Draws a level at random, favouring those whose difficulty is close to the normal one. The choice
 * is stored in the profile and kept until it has been won. The weights start at
 * selectionLevelOffset, so places in that list and level numbers differ by this offset.
 */
#include "social/NeighborhoodChallengeLevelSelector.h"

#include <cmath>
#include <numeric>

#include "economy/GameProfiler.h"
#include "kit/Random.h"

namespace {

constexpr int None = -1;

// Draws an index with a chance in proportion to its weight; 0 if there are no weights.
int WeightedRandom(const std::vector<float>& weights) {
    // With weights 1, 0.5 and 0.5, a draw of 1.2 leaves 0.2 and then -0.3, which selects index 1.
    float left = Random::Shared().Range(0.f, std::accumulate(weights.begin(), weights.end(), 0.f));
    for (std::size_t place = 0; place < weights.size(); ++place)
        if ((left -= weights[place]) <= 0) return static_cast<int>(place);
    return 0;
}

}  // namespace

int NeighborhoodChallengeLevelSelector::SelectedLevel() const { return Profile().NeighborhoodChallengeSelectedLevel(); }

void NeighborhoodChallengeLevelSelector::SetSelectedLevel(int index) {
    Profile().SetNeighborhoodChallengeSelectedLevel(index);
    // A fresh choice is not won yet; otherwise InitializeSelection would replace it.
    isWon.Set(false);
}

void NeighborhoodChallengeLevelSelector::InitializeSelection() {
    if (SelectedLevel() == None || isWon.Get()) ForceSelectNewLevel();
}

int NeighborhoodChallengeLevelSelector::GetNewLevelIndex() const {
    std::vector<float> weights = CalculateLevelsWeight();
    const int selected = SelectedLevel() - settings.selectionLevelOffset;
    // A weight of 0 keeps the present level from being repeated. If it is the only one, place 0 is
    // still drawn and it stays.
    if (selected >= 0 && selected < std::ssize(weights)) weights[selected] = 0;
    return settings.selectionLevelOffset + WeightedRandom(weights);
}

std::vector<float> NeighborhoodChallengeLevelSelector::CalculateLevelsWeight() const {
    std::vector<float> weights;
    for (int level = settings.selectionLevelOffset; level < Profile().LastUnlockedLevel(); ++level)
        weights.push_back(1 - std::abs(settings.normalDifficulty - LevelDifficultyOf(level)));
    return weights;
}

float NeighborhoodChallengeLevelSelector::LevelDifficultyOf(int levelIndex) const {
    // A negative index becomes a huge number here and so gets the default difficulty.
    const auto index = static_cast<std::size_t>(levelIndex);
    return index < settings.levelsDifficulty.size() ? settings.levelsDifficulty[index] : settings.defaultDifficulty;
}
