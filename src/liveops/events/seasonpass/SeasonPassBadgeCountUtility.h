#pragma once

#include <vector>

namespace SeasonPass {

struct SeasonPassProfiler;
struct SeasonPassStep;
class SeasonPassStepHandler;

// The player's progress on the track, as it is shown.
struct SeasonPassProgressDefinition {
    int StepIndex = 0;   // the step that the player works towards; one beyond the last if all are passed
    int BadgeCount = 0;  // within that step
    int TotalStepBadgeCount = 0;

    friend bool operator==(const SeasonPassProgressDefinition&, const SeasonPassProgressDefinition&) = default;
};

// Converts between total numbers of badges and places on the track.
namespace SeasonPassBadgeCountUtility {

SeasonPassProgressDefinition GetProgressDefinition(const SeasonPassStepHandler& track, int totalBadgeCount);
// The progress that the lobby last showed.
SeasonPassProgressDefinition GetPresentationProgressDefinition(const SeasonPassStepHandler& track,
                                                               const SeasonPassProfiler& stored);
int GetStepNeededBadgeCount(const std::vector<SeasonPassStep>& steps, int stepIndex);  // for this step alone
int ConvertStepIndexToTotalBadgesCount(const std::vector<SeasonPassStep>& steps, int stepIndex);

}  // namespace SeasonPassBadgeCountUtility

}  // namespace SeasonPass
