/*
 * Loads tutorial settings, with default ones if the load fails, and resets the tutorials' show
 * state once.
 */
#include "liveops/events/seasonpass/SeasonPassTutorial.h"

#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"

namespace SeasonPass {

ExternalTutorialSettings LoadTutorial(std::string_view path) {
    const std::unique_ptr<ExternalTutorialSettings> settings = Load<ExternalTutorialSettings>(path);
    return settings ? *settings : ExternalTutorialSettings();
}

void ResetTutorialsOnce(ExternalTutorialManager& tutorials) {
    // The key holds no event id, so the reset happens once in all, not once a season.
    const PersistentBool isReset("SeasonPassIS_SEASON_PASS_TUTORIAL_RESETED");
    if (isReset.Get()) return;
    isReset.Set(true);
    tutorials.ResetTutorialsShowState();
}

}  // namespace SeasonPass
