#pragma once

#include <map>
#include <set>

#include "foundation/base/Hears.h"
#include "foundation/base/ServiceLocator.h"
#include "server/Events.h"
#include "social/client/LeaderBoards.h"
#include "social/client/NeighborhoodChallengePorts.h"

class NeighborhoodChallengeManager;

// Fills the lobby: first with the prize of a challenge that has ended, then with the board of the running one.
class NCInsideLobbyController : public virtual Service {
  public:
    explicit NCInsideLobbyController(NeighborhoodChallengeManager& manager) : manager(manager) {}

    void SetupLoby(LobbyControllerPort& newPort);  // called by each lobby that opens
    void RequestLeaderBoardDataForCurrentChallenge();

  private:
    void GetLeaderBoardData(const std::string& challengeName, Delegate<const LeaderBoardResult&> onCompleted,
                            Delegate<const NCFailureResult&> onFailed);
    bool IsGivenUp(const std::string& challengeName) const;
    void ClaimLostPrizes(std::vector<std::string> lost);
    void ClaimNextPrize();
    void TellNotClaimed(const std::string& challengeName, NCFailureResult failure);
    void RequestClaimReward(const std::string& challengeName, Delegate<const NCFailureResult&> onFailed);
    void ApplyRewardForChallenge(LeaderBoardData board, const NCUserInfo& standing,
                                 const std::vector<ChallengeRankingReward>& rankingRewards,
                                 const Ref<LobbyControllerPort>& asker);
    void HandleError(const NCFailureResult& failure);
    void OnGameRestored();

    NeighborhoodChallengeManager& manager;
    Ref<LobbyControllerPort> port;  // answers count even if it is gone
    const Delegate<const NCFailureResult&> fail{*this, &NCInsideLobbyController::HandleError};
    LeaderBoardDataCache currentLeaderBoardDataCache;
    std::set<std::string> given;              // the challenges whose prizes have come in this run
    std::map<std::string, int> timesGivenUp;  // how often the player gave up on a prize that did not come
    Hears<CloudServiceDataLoadFinishedEvent> restored{*this, &NCInsideLobbyController::OnGameRestored};
};
