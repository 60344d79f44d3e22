#include "social/client/NCLevelScoringController.h"

#include <algorithm>

#include "kit/ValueType.h"

void NCLevelScoringController::LevelScore::Describe(Fields& field) {
    field("challenge", challenge);
    field("score", score);
    field("total", total);
}

void NCLevelScoringController::OnWinBegun(int leastScore) {
    const NCUserInfo& user = manager.UserInfo();
    const std::string& challenge = user.activeChallenge.value().name;
    sentBeforeWin = sent.Open();
    const bool isOpen = sentBeforeWin.score > 0 && sentBeforeWin.challenge == challenge;
    const LevelScore former = isOpen ? sentBeforeWin : LevelScore{challenge, 0, user.score};
    sent.Ask({challenge, former.score + leastScore, former.total + leastScore});
}

// If the player gave up on sending an earlier score, it is sent together with this one, unless the server has already
// counted it.
void NCLevelScoringController::SubmitLevelScore(int score) {
    const NCUserInfo& user = manager.UserInfo();
    const bool isStillSent = hasLookedForLost && !hasFailed;
    const LevelScore lost = isStillSent ? LevelScore() : sentBeforeWin;
    hasLookedForLost = true;
    timesGivenUp = 0;
    port.Wait();
    const std::string& challenge = user.activeChallenge.value().name;
    if (lost.score <= 0 || lost.challenge != challenge) return Submit({challenge, score, user.score + score});
    const LevelScore both{challenge, lost.score + score, lost.total + score};
    sent.Ask(both);
    SubmitUnlessCounted(both);
}

// The game may have ended before the server answered, or the player did not want to try again.
void NCLevelScoringController::OnLobbyOpened() {
    if (std::exchange(hasLookedForLost, true)) return;
    const LevelScore lost = sent.Open();
    if (lost.score > 0 && lost.challenge == manager.UserInfo().activeChallenge.value().name) SubmitUnlessCounted(lost);
}

void NCLevelScoringController::Submit(const LevelScore& level) {
    hasFailed = false;
    sent.Ask(level);
    manager.UserInfo().isScoreUnsure = true;
    NCServer::IncrementLevelScore(level.score, level.challenge,
                                  {*this, [this, level](const auto& result) { OnSubmitted(level, result); }},
                                  {*this, [this, level](const auto& failure) { OnFailed(level, failure); }});
}

// The server adds up the scores that it gets, and may have counted this one although its answer was lost. So it is
// asked for the total first.
void NCLevelScoringController::SubmitUnlessCounted(const LevelScore& level) {
    hasFailed = false;
    const auto compare = [this, level](int total) {
        const int lacking = std::min(level.score, level.total - total);  // it may have counted only one of two levels
        if (lacking > 0) return Submit({level.challenge, lacking, level.total});
        OnSubmitted(level, {total, manager.UserInfo().rank});
    };
    NCServer::PlayerScore(level.challenge, {*this, compare},
                          {*this, [this, level](const auto& failure) { OnFailed(level, failure); }});
}

void NCLevelScoringController::OnSubmitted(const LevelScore& level, const IncrementLevelScoreResult& result) {
    NCUserInfo& user = manager.UserInfo();
    if (user.activeChallenge && user.activeChallenge->name == level.challenge) {  // otherwise the next one has begun
        user.score = result.totalScore;
        user.rank = result.rank;
        user.isScoreUnsure = false;
    }
    if (sent.Open() == level) sent.Settle();  // otherwise the next level has been won meanwhile
    port.OnScoreSubmited();
}

// A score is dropped if the server has banned the player or the challenge is over. After any other failure each lobby
// tries again, but says nothing once the player has given up twice: a score that the server cannot take must not keep
// the player out.
void NCLevelScoringController::OnFailed(const LevelScore& level, NCFailureResult failure) {
    using enum NCFailureResult::Kind;
    hasFailed = true;
    if (failure.kind == PlayerBanned) manager.UserInfo().IsBanned = true;
    if (failure.kind == PlayerBanned || failure.kind == ChallengeFinished) {
        sent.Settle();
    } else if (timesGivenUp >= 2) {
        hasLookedForLost = false;
        return;
    } else {
        failure.giveUpAction = {*this, [this] {
                                    hasLookedForLost = false;
                                    ++timesGivenUp;
                                }};
    }
    if (failure.retryAction) failure.retryAction = {*this, [this, level] { SubmitUnlessCounted(level); }};
    port.HandleError(failure);
}
