#pragma once

#include <vector>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Type.h"

// Kinds of rewards that the player was given for the next level only. They last until a level is won or left. Who plays
// a lost one again keeps those that he was given since it began: they are for the new attempt.
class LevelReservedRewardsHandler : public Living {
  public:
    void AddReservedReward(const Type& rewardType) { reservedRewardsTypes.push_back(&rewardType); }
    void ConsumeReservedReward(const Type& rewardType);  // one of them
    bool DoesRewardOfTypeExist(const Type& rewardType) const;
    std::vector<const Type*> GetReservedRewardTypes() const { return reservedRewardsTypes; }

  private:
    void OnLevelStarted() { countOfThisLevel = reservedRewardsTypes.size(); }
    void OnLevelRetried();
    void OnLevelEnded(const LevelEndedEvent& ended);
    void Clear();

    std::vector<const Type*> reservedRewardsTypes;
    std::size_t countOfThisLevel = 0;  // the first of them
    Hears<LevelStartedEvent> levelStarted{*this, &LevelReservedRewardsHandler::OnLevelStarted};
    Hears<LevelEndedEvent> levelEnded{*this, &LevelReservedRewardsHandler::OnLevelEnded};
    Hears<LevelGaveUpEvent> gaveUp{*this, &LevelReservedRewardsHandler::Clear};
    Hears<LevelRetriedEvent> retried{*this, &LevelReservedRewardsHandler::OnLevelRetried};
    Hears<LevelAbortedEvent> aborted{*this, &LevelReservedRewardsHandler::Clear};
};

class LevelSessionProfiler : public virtual Service {
  public:
    LevelReservedRewardsHandler BoostersReservedRewardsHandler;
    LevelReservedRewardsHandler PowerUpsReservedRewardsHandler;
};
