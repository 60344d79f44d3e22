#pragma once

#include <vector>

#include "kit/Delegate.h"
#include "kit/Ptr.h"
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"

namespace SeasonPass {

struct SeasonPassStepScenarioData;

// Some steps bring a story on the map. Those of passed steps are played once, after the lobby has shown the way there;
// then it opens again.
class SeasonPassStepScenarioHandler : public Living {
  public:
    SeasonPassStepScenarioHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored,
                                  const SeasonPassStepHandler& steps)
        : data(data), stored(stored), steps(steps) {}

    bool IsAnyPending() const { return !Pending().empty(); }
    void PlayAllPendingScenarios(Delegate<> onComplete);         // at once when there are none
    void PlayAllPremiumPendingScenarios(Delegate<> onComplete);  // only for those with the golden ticket

  private:
    std::vector<Ptr<const SeasonPassStepScenarioData>> Pending() const;
    void PlayNext(const Delegate<>& onComplete);

    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    const SeasonPassStepHandler& steps;
};

}  // namespace SeasonPass
