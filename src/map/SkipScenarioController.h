#pragma once

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// Does tasks of the town's restoration without playing their stories.
class SkipScenarioController : public virtual Service {
  public:
    // Whether the player has gathered many stars and has not said lately that he wants to see the stories.
    virtual bool IsProperTimeToSkipScenario() const = 0;
    // Does as many tasks as the player's stars allow. Then the map opens again.
    virtual void SkipScenarioWithStackedStars(Delegate<> onMapReload) = 0;
    virtual void RejectSkipOffer() = 0;
};
