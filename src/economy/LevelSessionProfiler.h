#pragma once

#include <vector>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Type.h"

// Kinds of rewards that the player was given for the next level only. They last until that is won or left. Those that
// he was given since it began are for the one after it, or for a new attempt: adverts may end late.
class LevelReservedRewardsHandler : public Living {
  public:
    void AddReservedReward(const Type& rewardType) { reservedRewardsTypes.push_back(&rewardType); }
    void ConsumeReservedReward(const Type& rewardType);  // one of them
    bool DoesRewardOfTypeExist(const Type& rewardType) const;
    std::vector<const Type*> GetReservedRewardTypes() const { return reservedRewardsTypes; }

  private:
    void OnLevelStarted() { countOfThisLevel = reservedRewardsTypes.size(); }
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnLevelOver();

    std::vector<const Type*> reservedRewardsTypes;
    std::size_t countOfThisLevel = 0;  // the first of them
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
