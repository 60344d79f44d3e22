#include "social/client/NCLevelScoringController.h"

#include "social/NeighborhoodChallengeManager.h"

void NCLevelScoringController::SubmitLevelScore(int score) {
    port.Wait();
    NCServer::IncrementLevelScore(score, manager.UserInfo().activeChallenge.value().name,
                                  {*this, &NCLevelScoringController::OnSubmitted},
                                  {*this, &NCLevelScoringController::OnFailed});
}

void NCLevelScoringController::OnSubmitted(const IncrementLevelScoreResult& result) {
    manager.UserInfo().score = result.totalScore;
    manager.UserInfo().rank = result.rank;
    port.OnScoreSubmited();
}

void NCLevelScoringController::OnFailed(const NCFailureResult& failure) {
    if (failure.kind == NCFailureResult::Kind::PlayerBanned) manager.UserInfo().IsBanned = true;
    port.HandleError(failure);
}
