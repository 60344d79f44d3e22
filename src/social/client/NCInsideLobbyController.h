#pragma once

#include "foundation/base/ServiceLocator.h"
#include "social/client/LeaderBoards.h"
#include "social/client/NeighborhoodChallengePorts.h"

class NeighborhoodChallengeManager;

// Fills the lobby: first with the prize of a challenge that has ended, then with the board of the one that runs.
class NCInsideLobbyController : public virtual Service {
  public:
    explicit NCInsideLobbyController(NeighborhoodChallengeManager& manager) : manager(manager) {}

    void SetupLoby(LobbyControllerPort& newPort);  // again for each lobby that opens

  private:
    void GetLeaderBoardData(const std::string& challengeName, Delegate<const LeaderBoardResult&> onCompleted);
    void RequestClaimReward(const std::string& challengeName);
    void ApplyRewardForChallenge(LeaderBoardData board, const std::vector<ChallengeRankingReward>& rankingRewards);
    void RequestLeaderBoardDataForCurrentChallenge();
    void HandleError(const NCFailureResult& failure);

    NeighborhoodChallengeManager& manager;
    Ref<LobbyControllerPort> port;  // answers count without it, too
    LeaderBoardDataCache currentLeaderBoardDataCache;
    // The challenge whose claim got no answer. The server may count it as claimed, and no longer name it.
    std::string lostClaim;
};
