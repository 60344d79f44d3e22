#pragma once

#include <vector>

#include "kit/Delegate.h"
#include "kit/Ptr.h"

namespace SeasonPass {

class SeasonPassEventController;
struct SeasonPassStepScenarioData;

// Some steps bring a story on the map. Those of passed steps are played once, after the lobby has shown the way there;
// then it opens again.
class SeasonPassStepScenarioHandler : public Living {
  public:
    explicit SeasonPassStepScenarioHandler(SeasonPassEventController& season) : season(season) {}

    bool IsAnyPending() const { return !Pending().empty(); }
    void PlayAllPendingScenarios(Delegate<> onComplete);         // at once when there are none
    void PlayAllPremiumPendingScenarios(Delegate<> onComplete);  // only for those with the golden ticket

  private:
    std::vector<Ptr<const SeasonPassStepScenarioData>> Pending() const;
    void PlayNext(const Delegate<>& onComplete);

    SeasonPassEventController& season;
};

}  // namespace SeasonPass
