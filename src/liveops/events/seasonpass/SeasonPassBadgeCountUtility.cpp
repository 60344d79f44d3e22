/*
 * Finds the place on the track for a total number of badges. NeededBadgesCount is a running total
 * from the start of the track, so the size of a single step is the difference between neighbours.
 * The live progress and the progress last shown go through the same ProgressAt and differ only in
 * where the total and the flag come from.
 */
#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"

#include <algorithm>

#include "liveops/events/seasonpass/SeasonPassStepHandler.h"

namespace SeasonPass {

namespace {

// Needs steps in ascending order. With totals 5, 12 and 20, 14 badges give step 2 with 2 of 8.
// Exactly 12 gives step 2 with 0 of 8, because the comparison is strict.
SeasonPassProgressDefinition ProgressAt(const std::vector<SeasonPassStep>& steps, int totalBadges, bool isAllPassed) {
    const int count = static_cast<int>(steps.size());
    if (isAllPassed) return {count, 0, 0};
    const auto current = std::ranges::find_if(
        steps, [totalBadges](const SeasonPassStep& step) { return step.NeededBadgesCount > totalBadges; });
    const int index = static_cast<int>(current - steps.begin());
    const int before = index == 0 ? 0 : steps[index - 1].NeededBadgesCount;
    return {index, totalBadges - before, SeasonPassBadgeCountUtility::GetStepNeededBadgeCount(steps, index)};
}

}  // namespace

SeasonPassProgressDefinition SeasonPassBadgeCountUtility::GetProgressDefinition(const SeasonPassStepHandler& track,
                                                                                int totalBadgeCount) {
    return ProgressAt(track.GetSteps(), totalBadgeCount, track.AreAllStepsPassed());
}

SeasonPassProgressDefinition SeasonPassBadgeCountUtility::GetPresentationProgressDefinition(
    const SeasonPassStepHandler& track, const SeasonPassProfiler& stored) {
    return ProgressAt(track.GetSteps(), stored.lastShownBadges.Get(), stored.areAllStepsShown.Get());
}

int SeasonPassBadgeCountUtility::GetStepNeededBadgeCount(const std::vector<SeasonPassStep>& steps, int stepIndex) {
    // An index beyond the last step counts as the last one, which ProgressAt relies on when no
    // step needs more badges than the total.
    const int step = std::min(stepIndex, static_cast<int>(steps.size()) - 1);
    return steps[step].NeededBadgesCount - (step == 0 ? 0 : steps[step - 1].NeededBadgesCount);
}

int SeasonPassBadgeCountUtility::ConvertStepIndexToTotalBadgesCount(const std::vector<SeasonPassStep>& steps,
                                                                    int stepIndex) {
    return steps[std::min(stepIndex, static_cast<int>(steps.size()) - 1)].NeededBadgesCount;
}

}  // namespace SeasonPass
