#include "social/client/NCLevelScoringController.h"

#include "social/NeighborhoodChallengeManager.h"

void NCLevelScoringController::SubmitLevelScore(int score) {
    const NCUserInfo& user = manager.UserInfo();
    Submit({user.activeChallenge.value().name, score, user.score + score});
}

void NCLevelScoringController::Submit(const LevelScore& level) {
    port.Wait();
    manager.UserInfo().isScoreUnsure = true;
    NCServer::IncrementLevelScore(level.score, level.challenge, {*this, &NCLevelScoringController::OnSubmitted},
                                  {*this, [this, level](const auto& failure) { OnFailed(level, failure); }});
}

// The server adds up what it is told, and may have done so although its answer was lost.
void NCLevelScoringController::SubmitUnlessCounted(const LevelScore& level) {
    const auto compare = [this, level](int total) {
        if (total < level.total) return Submit(level);
        OnSubmitted({total, manager.UserInfo().rank});
    };
    NCServer::PlayerScore(level.challenge, {*this, compare},
                          {*this, [this, level](const auto& failure) { OnFailed(level, failure); }});
}

void NCLevelScoringController::OnSubmitted(const IncrementLevelScoreResult& result) {
    manager.UserInfo().score = result.totalScore;
    manager.UserInfo().rank = result.rank;
    manager.UserInfo().isScoreUnsure = false;
    port.OnScoreSubmited();
}

void NCLevelScoringController::OnFailed(const LevelScore& level, NCFailureResult failure) {
    if (failure.kind == NCFailureResult::Kind::PlayerBanned) manager.UserInfo().IsBanned = true;
    if (failure.retryAction) failure.retryAction = {*this, [this, level] { SubmitUnlessCounted(level); }};
    port.HandleError(failure);
}
