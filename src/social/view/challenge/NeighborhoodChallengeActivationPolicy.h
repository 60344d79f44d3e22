#pragma once

#include "foundation/base/Hears.h"
#include "map/story/TaskManager.h"

class NeighborhoodChallengeManager;

// Unlocks the challenge once the player has reached its level and done its task. This is checked anew in each run.
class NeighborhoodChallengeActivationPolicy : public Living {
  public:
    explicit NeighborhoodChallengeActivationPolicy(NeighborhoodChallengeManager& manager);

  private:
    bool ShouldActivate() const;
    void CheckForActivation();

    NeighborhoodChallengeManager& manager;
    Hears<TaskDoneEvent> taskDone{*this, &NeighborhoodChallengeActivationPolicy::CheckForActivation};
};
