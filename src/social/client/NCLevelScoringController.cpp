#include "social/client/NCLevelScoringController.h"

#include "kit/ValueType.h"

void NCLevelScoringController::LevelScore::Describe(Fields& field) {
    field("challenge", challenge);
    field("score", score);
    field("total", total);
}

void NCLevelScoringController::SubmitLevelScore(int score) {
    const NCUserInfo& user = manager.UserInfo();
    const LevelScore lost = hasLookedForLost ? LevelScore() : sent.Open();
    hasLookedForLost = true;  // what is under way is not lost
    hasStumbled = false;
    const std::string& challenge = user.activeChallenge.value().name;
    if (lost.score > 0 && lost.challenge == challenge) return SubmitWith(lost, score);
    Submit({challenge, score, user.score + score});
}

// Who gave up the last one in this level has it with the new one, unless the server has heard it.
void NCLevelScoringController::SubmitWith(const LevelScore& lost, int score) {
    const LevelScore alone{lost.challenge, score, lost.total + score};
    sent.Ask(alone);
    const auto add = [this, lost, alone](int total) {
        Submit({alone.challenge, total < lost.total ? lost.score + alone.score : alone.score, alone.total});
    };
    NCServer::PlayerScore(lost.challenge, {*this, add},
                          {*this, [this, alone](const auto& failure) { OnFailed(alone, failure); }});
}

// The game may have ended before the server answered, or the player did not want to try again.
void NCLevelScoringController::OnLobbyOpened() {
    if (std::exchange(hasLookedForLost, true)) return;
    const LevelScore lost = sent.Open();
    if (lost.score > 0 && lost.challenge == manager.UserInfo().activeChallenge.value().name) SubmitUnlessCounted(lost);
}

void NCLevelScoringController::Submit(const LevelScore& level) {
    port.Wait();
    sent.Ask(level);
    manager.UserInfo().isScoreUnsure = true;
    NCServer::IncrementLevelScore(level.score, level.challenge,
                                  {*this, [this, level](const auto& result) { OnSubmitted(level, result); }},
                                  {*this, [this, level](const auto& failure) { OnFailed(level, failure); }});
}

// The server adds up what it is told, and may have done so although its answer was lost.
void NCLevelScoringController::SubmitUnlessCounted(const LevelScore& level) {
    const auto compare = [this, level](int total) {
        if (total < level.total) return Submit(level);
        OnSubmitted(level, {total, manager.UserInfo().rank});
    };
    NCServer::PlayerScore(level.challenge, {*this, compare},
                          {*this, [this, level](const auto& failure) { OnFailed(level, failure); }});
}

void NCLevelScoringController::OnSubmitted(const LevelScore& level, const IncrementLevelScoreResult& result) {
    NCUserInfo& user = manager.UserInfo();
    if (user.activeChallenge && user.activeChallenge->name == level.challenge) {  // or the next one has begun
        user.score = result.totalScore;
        user.rank = result.rank;
        user.isScoreUnsure = false;
    }
    sent.Settle();
    port.OnScoreSubmited();
}

// A server that stumbles has refused nothing: the next lobby tells it once more. What it does not take even then must
// not keep the player out.
void NCLevelScoringController::OnFailed(const LevelScore& level, NCFailureResult failure) {
    if (failure.kind == NCFailureResult::Kind::PlayerBanned) manager.UserInfo().IsBanned = true;
    const bool isRefused =
        failure.kind != NCFailureResult::Kind::InternalServerError || std::exchange(hasStumbled, true);
    if (failure.retryAction) failure.retryAction = {*this, [this, level] { SubmitUnlessCounted(level); }};
    if (failure.retryAction || !isRefused)
        failure.giveUpAction = {*this, [this] { hasLookedForLost = false; }};
    else
        sent.Settle();
    port.HandleError(failure);
}
