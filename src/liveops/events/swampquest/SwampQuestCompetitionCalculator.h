#pragma once

// Draws how many participants fall into the water, and what the others get. Each call is a new draw.
namespace SwampQuest::SwampQuestCompetitionCalculator {

int CalculateReward(int minReward, int maxReward);  // in tens of coins
int CalculateFinalSurvivorsCount(int totalPrize, int selectedReward, int totalParticipantsCount);
// After the last step, only the final survivors are left.
int CalculateEliminatedParticipantsCountForStep(int step, int stepsCount, int remaining, int finalSurvivors);
// How many of the participants on the screen fall, so that the screen matches the numbers.
int CalculateVisibleBotsToEliminate(int step, int stepsCount, int finalSurvivors, int visibleBots, int alreadyFallen);

}  // namespace SwampQuest::SwampQuestCompetitionCalculator
