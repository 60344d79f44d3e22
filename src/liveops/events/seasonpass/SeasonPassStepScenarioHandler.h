#pragma once

#include <vector>

#include "kit/Delegate.h"
#include "kit/Ptr.h"
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"

namespace SeasonPass {

struct SeasonPassStepScenarioData;

// Plays the stories on the map that some steps bring. Each is played once, after the lobby has shown that its step was
// passed. Then the lobby opens again.
class SeasonPassStepScenarioHandler : public Living {
  public:
    SeasonPassStepScenarioHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored,
                                  const SeasonPassStepHandler& steps)
        : data(data), stored(stored), steps(steps) {}

    bool IsAnyPending() const { return !Pending().empty(); }
    void PlayAllPendingScenarios(Delegate<> onComplete);         // calls back at once if there are none
    void PlayAllPremiumPendingScenarios(Delegate<> onComplete);  // only for those with the golden ticket

  private:
    std::vector<Ptr<const SeasonPassStepScenarioData>> Pending() const;
    void PlayNext(const Delegate<>& onComplete);

    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    const SeasonPassStepHandler& steps;
};

}  // namespace SeasonPass
