/*
 * Turns the competition's settings into random but bounded numbers. Nothing is remembered between
 * calls, so the caller passes in what earlier steps left over. Steps count from 1, and the last
 * one takes all who still have to fall, which makes the totals come out exactly.
 */
#include "liveops/events/swampquest/SwampQuestCompetitionCalculator.h"

#include <algorithm>
#include <cmath>

#include "kit/Random.h"

namespace SwampQuest {

namespace {

constexpr int CoinRewardRoundingStep = 10;
constexpr int EliminationSpreadFactor = 3;

int Draw(int lowest, int highest) { return lowest + Random::Shared().Range(0, highest - lowest + 1); }
// For amounts from 0 up: 7 in 3 parts gives 2 + 1 = 3.
int DivideRoundingUp(int amount, int parts) { return amount / parts + (amount % parts > 0); }

}  // namespace

int SwampQuestCompetitionCalculator::CalculateReward(int minReward, int maxReward) {
    // Draws in tens and scales back: 100 to 150 becomes a draw from 10 to 15.
    return CoinRewardRoundingStep * Draw(minReward / CoinRewardRoundingStep, maxReward / CoinRewardRoundingStep);
}

int SwampQuestCompetitionCalculator::CalculateFinalSurvivorsCount(int totalPrize, int selectedReward,
                                                                  int totalParticipantsCount) {
    if (selectedReward < 1) return 1;
    // A prize of 10000 at 300 each makes 33.3 shares, so 33 survivors, but at least 1 and at most
    // all participants.
    const double shares = std::nearbyint(double(totalPrize) / selectedReward);
    return static_cast<int>(std::clamp(shares, 1., double(totalParticipantsCount)));
}

int SwampQuestCompetitionCalculator::CalculateEliminatedParticipantsCountForStep(int step, int stepsCount,
                                                                                 int remaining, int finalSurvivors) {
    const int falling = remaining - finalSurvivors;
    if (falling < 1) return 0;
    const int stepsLeft = stepsCount - step + 1;
    if (stepsLeft < 2) return falling;
    const int average = DivideRoundingUp(falling, stepsLeft);
    // With 90 to fall in 5 steps, the average is 18 and the spread 6, so 12 to 24 fall now.
    const int spread = std::max(1, average / EliminationSpreadFactor);
    return Draw(std::max(0, average - spread), std::min(falling, average + spread));
}

int SwampQuestCompetitionCalculator::CalculateVisibleBotsToEliminate(int step, int stepsCount, int finalSurvivors,
                                                                     int visibleBots, int alreadyFallen) {
    const int stayingToTheEnd = std::clamp(finalSurvivors - 1, 0, visibleBots);  // the player is one of them
    const int falling = visibleBots - alreadyFallen - stayingToTheEnd;
    if (falling < 1) return 0;
    const int stepsLeft = stepsCount - std::clamp(step, 1, stepsCount) + 1;
    if (stepsLeft < 2) return falling;
    // One falls at least if there are enough for each step: 7 in 5 steps draws 1 to 3, but 3 in 5
    // steps draws 0 to 2.
    return Draw(falling >= stepsLeft ? 1 : 0, std::min(falling, DivideRoundingUp(falling, stepsLeft) + 1));
}

}  // namespace SwampQuest
