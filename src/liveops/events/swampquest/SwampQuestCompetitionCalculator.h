#pragma once

// Draws how many participants fall into the water, and what the others get. Each call is a new draw.
namespace SwampQuest::SwampQuestCompetitionCalculator {

int CalculateReward(int minReward, int maxReward);  // in coins, a multiple of 10
int CalculateFinalSurvivorsCount(int totalPrize, int selectedReward, int totalParticipantsCount);
// After the last step, only the final survivors are left.
int CalculateEliminatedParticipantsCountForStep(int step, int stepsCount, int remaining, int finalSurvivors);
// How many of the participants in the lobby fall, so that what it shows matches the numbers.
int CalculateVisibleBotsToEliminate(int step, int stepsCount, int finalSurvivors, int visibleBots, int alreadyFallen);

}  // namespace SwampQuest::SwampQuestCompetitionCalculator
