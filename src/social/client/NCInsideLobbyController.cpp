#include "social/client/NCInsideLobbyController.h"

#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "server/IUserProfile.h"
#include "social/NeighborHoodChallengeLogTag.h"
#include "social/NeighborhoodChallengeManager.h"

namespace {
std::string UserId() { return ServiceLocator::Find<IUserProfile>().GlobalUserId(); }
}  // namespace

void NCInsideLobbyController::SetupLoby(LobbyControllerPort& newPort) {
    port = newPort;
    const std::vector<std::string>& notClaimed = manager.NotClaimedChallenges();
    const std::string lost = std::exchange(lostClaim, {});
    const std::string next = notClaimed.empty() ? lost : notClaimed.front();
    if (next.empty())
        RequestLeaderBoardDataForCurrentChallenge();
    else
        RequestClaimReward(next);
}

void NCInsideLobbyController::HandleError(const NCFailureResult& failure) {
    if (port) port->HandleError(failure);
}

void NCInsideLobbyController::GetLeaderBoardData(const std::string& challengeName,
                                                 Delegate<const LeaderBoardResult&> onCompleted) {
    if (port) port->Wait();
    const auto take = [this, onCompleted](const LeaderBoardResult& board) {
        manager.UserInfo().score = board.playerScore;
        manager.UserInfo().rank = FixedRank(board, UserId());
        onCompleted(board);
    };
    NCServer::LeaderBoard(challengeName, {*this, take}, {*this, &NCInsideLobbyController::HandleError});
}

// --- The prize of one that has ended

void NCInsideLobbyController::RequestClaimReward(const std::string& challengeName) {
    currentLeaderBoardDataCache.Clear();  // from now on the player's score is that of the ended one
    const auto claim = [this, challengeName](const LeaderBoardResult& result) {
        LeaderBoardData board{result.rankings, {}};
        board.challengeData.name = challengeName;
        const auto apply = [this, board](const std::vector<ChallengeRankingReward>& rewards) {
            ApplyRewardForChallenge(board, rewards);
        };
        const auto fail = [this, board](const NCFailureResult& failure) {
            if (failure.kind == NCFailureResult::Kind::TimeOut) lostClaim = board.challengeData.name;
            if (failure.kind != NCFailureResult::Kind::RewardAlreadyClaimed) return HandleError(failure);
            ApplyRewardForChallenge(board, failure.rankingRewards);
        };
        NCServer::ClaimReward(challengeName, {*this, apply}, {*this, fail});
    };
    GetLeaderBoardData(challengeName, {*this, claim});
}

void NCInsideLobbyController::ApplyRewardForChallenge(LeaderBoardData board,
                                                      const std::vector<ChallengeRankingReward>& rankingRewards) {
    lostClaim.clear();
    board.challengeData.rankingRewards = rankingRewards;
    const int rank = manager.UserInfo().rank;
    const Ptr<const ChallengeRankingReward> reward = board.challengeData.RewardOf(rank);
    if (!reward) {
        DebugPro::LogError<NeighborHoodChallengeLogTag>(fmt::format("Could not find reward for rank {}", rank));
        return RequestLeaderBoardDataForCurrentChallenge();
    }
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        for (const auto& one : reward->GetRewards()) one->Apply();
    });
    manager.MarkAsClaimed(board.challengeData.name);
    if (port)
        port->ShowRewardClaimingFor(*reward, board, manager.UserInfo(),
                                    {*this, &NCInsideLobbyController::RequestLeaderBoardDataForCurrentChallenge});
}

// --- The one that runs

void NCInsideLobbyController::RequestLeaderBoardDataForCurrentChallenge() {
    NCUserInfo& userInfo = manager.UserInfo();
    const ChallengeData& challenge = userInfo.activeChallenge.value();
    if (currentLeaderBoardDataCache.IsValidFor(challenge.name)) {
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
    GetLeaderBoardData(challenge.name, {*this, show});
}
