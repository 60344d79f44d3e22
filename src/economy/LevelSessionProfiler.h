#pragma once

#include <vector>

#include "foundation/base/EventManager.h"
#include "kit/Type.h"

// Kinds of rewards that the player was given for the next level only. They last until a level is won or left.
class LevelReservedRewardsHandler : public EventListener {
  public:
    LevelReservedRewardsHandler();

    void AddReservedReward(const Type& rewardType) { reservedRewardsTypes.push_back(&rewardType); }
    void ConsumeReservedReward(const Type& rewardType);  // one of them
    bool DoesRewardOfTypeExist(const Type& rewardType) const;
    std::vector<const Type*> GetReservedRewardTypes() const { return reservedRewardsTypes; }

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  private:
    std::vector<const Type*> reservedRewardsTypes;
};

class LevelSessionProfiler : public virtual Service {
  public:
    LevelReservedRewardsHandler BoostersReservedRewardsHandler;
    LevelReservedRewardsHandler PowerUpsReservedRewardsHandler;
};
