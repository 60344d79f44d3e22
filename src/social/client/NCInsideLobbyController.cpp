#include "social/client/NCInsideLobbyController.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Text.h"
#include "server/IUserProfile.h"
#include "server/client/AskedFor.h"
#include "social/NeighborHoodChallengeLogTag.h"
#include "social/NeighborhoodChallengeManager.h"

namespace {

// The challenges whose prizes were asked for but have not arrived, one on each line. The server may count them as
// claimed, and no longer list them.
const AskedFor<std::string> claims("NeighborhoodChallenge_AskedForPrize");

std::vector<std::string> OpenClaims() {
    std::vector<std::string> open = Split(claims.Open(), "\n");
    std::erase(open, "");
    return open;
}
void Remember(const std::string& challengeName) {
    std::vector<std::string> open = OpenClaims();
    if (std::ranges::find(open, challengeName) != open.end()) return;
    open.push_back(challengeName);
    claims.Ask(fmt::format("{}", fmt::join(open, "\n")));
}
void Settle(const std::string& challengeName) {
    std::vector<std::string> open = OpenClaims();
    std::erase(open, challengeName);
    claims.Ask(fmt::format("{}", fmt::join(open, "\n")));
}

std::string UserId() { return ServiceLocator::Find<IUserProfile>().GlobalUserId(); }

}  // namespace

// A prize that the player has given up on twice is skipped, so that it does not block the others. Each visit to the
// lobby still asks for it once.
bool NCInsideLobbyController::IsGivenUp(const std::string& challengeName) const {
    const auto found = timesGivenUp.find(challengeName);
    return found != timesGivenUp.end() && found->second >= 2;
}

void NCInsideLobbyController::SetupLoby(LobbyControllerPort& newPort) {
    port = newPort;
    std::vector<std::string> lost = OpenClaims();
    for (const std::string& name : manager.NotClaimedChallenges())
        if (IsGivenUp(name) && std::ranges::find(lost, name) == lost.end()) lost.push_back(name);
    ClaimLostPrizes(lost);
}

// Prizes whose answers were lost come first. If the server no longer knows one of them, the next one follows.
void NCInsideLobbyController::ClaimLostPrizes(std::vector<std::string> lost) {
    if (lost.empty()) return ClaimNextPrize();
    const std::string next = lost.front();
    lost.erase(lost.begin());
    const auto goOn = [this, next, lost](const NCFailureResult& failure) {
        failure.retryAction && !IsGivenUp(next) ? TellNotClaimed(next, failure) : ClaimLostPrizes(lost);
    };
    RequestClaimReward(next, {*this, goOn});
}

void NCInsideLobbyController::ClaimNextPrize() {
    const std::vector<std::string>& notClaimed = manager.NotClaimedChallenges();
    const auto next = std::ranges::find_if(notClaimed, [this](const auto& name) { return !IsGivenUp(name); });
    if (next == notClaimed.end()) return RequestLeaderBoardDataForCurrentChallenge();
    const auto tell = [this, name = *next](const NCFailureResult& failure) { TellNotClaimed(name, failure); };
    RequestClaimReward(*next, {*this, tell});
}

void NCInsideLobbyController::TellNotClaimed(const std::string& challengeName, NCFailureResult failure) {
    failure.giveUpAction = {*this, [this, challengeName] { ++timesGivenUp[challengeName]; }};
    HandleError(failure);
}

// The restored game may be another player's, so the prizes and scores of the former one no longer count.
void NCInsideLobbyController::OnGameRestored() {
    given.clear();
    timesGivenUp.clear();
    currentLeaderBoardDataCache.Clear();
}

void NCInsideLobbyController::HandleError(const NCFailureResult& failure) {
    if (port) port->HandleError(failure);
}

void NCInsideLobbyController::GetLeaderBoardData(const std::string& challengeName,
                                                 Delegate<const LeaderBoardResult&> onCompleted,
                                                 Delegate<const NCFailureResult&> onFailed) {
    if (port) port->Wait();
    // If the lobby was left meanwhile, the answer is ignored: the next lobby asks again.
    const auto take = [this, onCompleted, asker = port](const LeaderBoardResult& board) {
        if (!asker) return;
        manager.UserInfo().score = board.playerScore;
        manager.UserInfo().isScoreUnsure = false;
        manager.UserInfo().rank = FindPlayerRank(board, UserId());
        onCompleted(board);
    };
    const auto refuse = [onFailed, asker = port](const NCFailureResult& failure) {
        if (asker) onFailed(failure);
    };
    NCServer::LeaderBoard(challengeName, {*this, take}, {*this, refuse});
}

// --- The prize of a challenge that has ended

void NCInsideLobbyController::RequestClaimReward(const std::string& challengeName,
                                                 Delegate<const NCFailureResult&> onFailed) {
    currentLeaderBoardDataCache.Clear();  // the next answer sets the player's score to that of the ended challenge
    const auto ask = [this, challengeName, onFailed](const LeaderBoardResult& result) {
        LeaderBoardData board{result.rankings, {}};
        board.challengeData.name = challengeName;
        // `standing` is a copy, as a late score of the running challenge must not change it.
        const auto apply = [this, board, standing = manager.UserInfo(),
                            asker = port](const std::vector<ChallengeRankingReward>& rewards) {
            ApplyRewardForChallenge(board, standing, rewards, asker);
        };
        const auto refuse = [apply, onFailed, asker = port](const NCFailureResult& failure) {
            if (failure.kind == NCFailureResult::Kind::RewardAlreadyClaimed) return apply(failure.rankingRewards);
            if (asker) onFailed(failure);
        };
        if (!given.contains(challengeName)) Remember(challengeName);  // else a restart would give it again
        NCServer::ClaimReward(challengeName, {*this, apply}, {*this, refuse});
    };
    GetLeaderBoardData(challengeName, {*this, ask}, onFailed);
}

// The prize is given even if the lobby that asked was left; then the next lobby asks, too, and shows it. However many
// ask, it is given only once.
void NCInsideLobbyController::ApplyRewardForChallenge(LeaderBoardData board, const NCUserInfo& standing,
                                                      const std::vector<ChallengeRankingReward>& rankingRewards,
                                                      const Ref<LobbyControllerPort>& asker) {
    const bool isGiven = given.contains(board.challengeData.name);
    if (isGiven && !asker) return;
    board.challengeData.rankingRewards = rankingRewards;
    const Ptr<const ChallengeRankingReward> reward = board.challengeData.RewardOf(standing.rank);
    if (!reward) {
        Settle(board.challengeData.name);
        DebugPro::LogError<NeighborHoodChallengeLogTag>(
            fmt::format("Could not find reward for rank {}", standing.rank));
        return RequestLeaderBoardDataForCurrentChallenge();
    }
    KeyValues().Together([&] {
        Settle(board.challengeData.name);
        if (isGiven) return;
        for (const auto& one : reward->GetRewards()) one->Apply();
    });
    given.insert(board.challengeData.name);
    manager.MarkAsClaimed(board.challengeData.name);
    if (asker)
        asker->ShowRewardClaimingFor(*reward, board, standing,
                                     {*this, &NCInsideLobbyController::RequestLeaderBoardDataForCurrentChallenge});
}

// --- The running challenge

void NCInsideLobbyController::RequestLeaderBoardDataForCurrentChallenge() {
    NCUserInfo& userInfo = manager.UserInfo();
    const ChallengeData& challenge = userInfo.activeChallenge.value();
    if (!userInfo.isScoreUnsure && currentLeaderBoardDataCache.IsValidFor(challenge.name)) {
        LeaderBoardData& board = currentLeaderBoardDataCache.GetData();
        UpdateLeaderBoardBasedOnPlayerScore(board.rankings, userInfo, UserId(),
                                            PersistentString("CachedUserName").Get());
        if (port) port->ShowCurrentLeaderBoard(board, userInfo);
        return;
    }
    const auto show = [this, challenge](const LeaderBoardResult& board) {
        currentLeaderBoardDataCache.SetData({board.rankings, challenge});
        if (port) port->ShowCurrentLeaderBoard(currentLeaderBoardDataCache.GetData(), manager.UserInfo());
    };
    GetLeaderBoardData(challenge.name, {*this, show}, fail);
}
