#pragma once

#include <vector>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Type.h"

// Kinds of rewards that the player was given for the next level only. They last until a level is won or left.
class LevelReservedRewardsHandler : public Living {
  public:
    void AddReservedReward(const Type& rewardType) { reservedRewardsTypes.push_back(&rewardType); }
    void ConsumeReservedReward(const Type& rewardType);  // one of them
    bool DoesRewardOfTypeExist(const Type& rewardType) const;
    std::vector<const Type*> GetReservedRewardTypes() const { return reservedRewardsTypes; }

  private:
    void OnLevelEnded(const LevelEndedEvent& ended);
    void Clear() { reservedRewardsTypes.clear(); }

    std::vector<const Type*> reservedRewardsTypes;
    Hears<LevelEndedEvent> levelEnded{*this, &LevelReservedRewardsHandler::OnLevelEnded};
    Hears<LevelGaveUpEvent> gaveUp{*this, &LevelReservedRewardsHandler::Clear};
    Hears<LevelRetriedEvent> retried{*this, &LevelReservedRewardsHandler::Clear};
    Hears<LevelAbortedEvent> aborted{*this, &LevelReservedRewardsHandler::Clear};
};

class LevelSessionProfiler : public virtual Service {
  public:
    LevelReservedRewardsHandler BoostersReservedRewardsHandler;
    LevelReservedRewardsHandler PowerUpsReservedRewardsHandler;
};
