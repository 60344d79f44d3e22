#pragma once

// How many fall into the water, and what is left for the others. Whoever asks again gets another draw.
namespace SwampQuest::SwampQuestCompetitionCalculator {

int CalculateReward(int minReward, int maxReward);  // in tens of coins
int CalculateFinalSurvivorsCount(int totalPrize, int selectedReward, int totalParticipantsCount);
// The last step leaves none but the final survivors.
int CalculateEliminatedParticipantsCountForStep(int step, int stepsCount, int remaining, int finalSurvivors);
// Of those who are drawn, so that the screen matches the numbers.
int CalculateVisibleBotsToEliminate(int step, int stepsCount, int finalSurvivors, int visibleBots, int alreadyFallen);

}  // namespace SwampQuest::SwampQuestCompetitionCalculator
