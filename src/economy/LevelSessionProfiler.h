#pragma once

#include <vector>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Type.h"

// Kinds of rewards that the player was given for the next level only. They last until that level is won or left.
// Rewards that come after it has begun, as from an advert that ended late, are for the next level or attempt.
class LevelReservedRewardsHandler : public Living {
  public:
    void AddReservedReward(const Type& rewardType) { reservedRewardsTypes.push_back(&rewardType); }
    void ConsumeReservedReward(const Type& rewardType);  // removes one of this type
    bool DoesRewardOfTypeExist(const Type& rewardType) const;
    std::vector<const Type*> GetReservedRewardTypes() const { return reservedRewardsTypes; }

  private:
    void OnLevelStarted() { countOfThisLevel = reservedRewardsTypes.size(); }
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnLevelOver();

    std::vector<const Type*> reservedRewardsTypes;
    std::size_t countOfThisLevel = 0;  // how many of them, from the first on, are for this level
    Hears<LevelStartedEvent> levelStarted{*this, &LevelReservedRewardsHandler::OnLevelStarted};
    Hears<LevelEndedEvent> levelEnded{*this, &LevelReservedRewardsHandler::OnLevelEnded};
    Hears<LevelGaveUpEvent> gaveUp{*this, &LevelReservedRewardsHandler::OnLevelOver};
    Hears<LevelRetriedEvent> retried{*this, &LevelReservedRewardsHandler::OnLevelOver};
    Hears<LevelAbortedEvent> aborted{*this, &LevelReservedRewardsHandler::OnLevelOver};
};

class LevelSessionProfiler : public virtual Service {
  public:
    LevelReservedRewardsHandler BoostersReservedRewardsHandler;
    LevelReservedRewardsHandler PowerUpsReservedRewardsHandler;
};
