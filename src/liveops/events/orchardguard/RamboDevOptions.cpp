/*
 * Adds developer options that move the running event's score, reset its ladder, open its lobby or
 * hand over the current package without a payment. Each looks up the running controller when it is
 * chosen.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/orchardguard/RamboEventController.h"

namespace Rambo {

namespace {

using Guard = RamboEventController;

class RamboDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Rambo", 36);
        // SetScore clamps to the ladder's range, so at `maxScore` this changes nothing.
        option("Next Score", [] { WithRunning<Guard>([](Guard& guard) { guard.SetScore(guard.Score() + 1); }); });
        // For the same reason, a ladder whose `minScore` is 2 goes back to 2, not 0.
        option("Reset Score", [] { WithRunning<Guard>([](Guard& guard) { guard.SetScore(0); }); });
        option("Reset Level", [] { WithRunning<Guard>([](Guard& guard) { guard.Debug_ResetLadder(); }); });
        option("Open State", [] { WithRunning<Guard>([](Guard& guard) { guard.OpenLobby(); }); }).Closes();
        option("Purchase Current Package", [] {
            WithRunning<Guard>([](Guard& guard) { guard.Debug_Buy(); });
        }).Closes();
    }
};

const Named<RamboDevOptions, DevelopmentOptionsDefinition> named("RamboDevOptions");

}  // namespace

}  // namespace Rambo
