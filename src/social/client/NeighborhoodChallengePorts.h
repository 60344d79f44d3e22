#pragma once

#include "social/client/NCServer.h"

// How the challenge's controllers reach its screens.
class NeighborhoodChallengePort : public virtual Living {
  public:
    virtual void Wait() = 0;  // called when a server is about to be asked
    virtual void HandleError(const NCFailureResult& failure) = 0;
};

class NCLobbyEnteringPort : public NeighborhoodChallengePort {
  public:
    virtual void EnsureName(Delegate<> onNamed) = 0;  // asks for a name if the player has none, as others will see it
    virtual void OpenLobby() = 0;
};

class LobbyControllerPort : public NeighborhoodChallengePort {
  public:
    virtual void ShowRewardClaimingFor(const ChallengeRankingReward& reward, const LeaderBoardData& leaderBoardData,
                                       const NCUserInfo& userInfo, Delegate<> onCompleted) = 0;
    virtual void ShowCurrentLeaderBoard(const LeaderBoardData& leaderBoardData, const NCUserInfo& userInfo) = 0;
};

class LevelScoringPort : public NeighborhoodChallengePort {
  public:
    virtual void OnScoreSubmited() = 0;
};
