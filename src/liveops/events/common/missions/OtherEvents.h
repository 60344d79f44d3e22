#pragma once

#include <string>

#include "foundation/base/EventManager.h"

// What missions hear from other live events, and what they ask them. Such an event raises the game events below, and
// its controller derives from the class below that belongs to it.

// --- The season pass

class RunningSeasonPass : public virtual Service {
  public:
    virtual int PassedStepsCount() const = 0;  // the steps whose free reward can be claimed or has been
    virtual bool IsGoldenTicketPurchased() const = 0;
    virtual bool IsMini() const = 0;
};
struct SeasonPassChangedEvent : GameEvent {};  // steps were passed, or the ticket was bought

// --- Collections in steps: the herbarium, the candy

class StepCollection : public virtual Living {
  public:
    virtual std::string GeneralName() const = 0;  // "Herbarium", "Candy"
};
// The player has received the reward of a step.
struct OnHerbariumCandyRewardGivingFinished : GameEvent {
    explicit OnHerbariumCandyRewardGivingFinished(std::string eventGeneralName)
        : eventGeneralName(std::move(eventGeneralName)) {}

    std::string eventGeneralName;
};

// --- Archery and the dog school

struct ArcheryBadgesEarnedEvent : GameEvent {
    explicit ArcheryBadgesEarnedEvent(int earnedCount) : EarnedCount(earnedCount) {}

    int EarnedCount;  // for one won level
};
struct DogTrainingStagePassedEvent : GameEvent {
    explicit DogTrainingStagePassedEvent(int stage) : Stage(stage) {}

    int Stage;  // from 0 on
};
