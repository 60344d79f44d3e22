#pragma once

#include <string>

#include "foundation/base/EventManager.h"

// What missions hear from other live events, and ask of them. Whoever builds such an event raises what stands here, and
// derives its controller from the class that it is asked by.

// --- The season pass

class RunningSeasonPass : public virtual Service {
  public:
    virtual int PassedStepsCount() const = 0;  // whose reward for everybody waits or is claimed
    virtual bool IsGoldenTicketPurchased() const = 0;
    virtual bool IsMini() const = 0;
};
struct SeasonPassChangedEvent : GameEvent {};  // steps were passed, or the ticket was bought

// --- Collections in steps: the herbarium, the candy

class StepCollection : public virtual Living {
  public:
    virtual std::string GeneralName() const = 0;  // "Herbarium", "Candy"
};
// The player has got what a step gives.
struct OnHerbariumCandyRewardGivingFinished : GameEvent {
    explicit OnHerbariumCandyRewardGivingFinished(std::string eventGeneralName)
        : eventGeneralName(std::move(eventGeneralName)) {}

    std::string eventGeneralName;
};

// --- Archery and the dog school

struct ArcheryBadgesEarnedEvent : GameEvent {
    explicit ArcheryBadgesEarnedEvent(int earnedCount) : EarnedCount(earnedCount) {}

    int EarnedCount;  // by a won level
};
struct DogTrainingStagePassedEvent : GameEvent {
    explicit DogTrainingStagePassedEvent(int stage) : Stage(stage) {}

    int Stage;  // from 0 on
};
