#pragma once

#include <vector>

namespace SeasonPass {

struct SeasonPassProfiler;
struct SeasonPassStep;
class SeasonPassStepHandler;

// The way through the track, as it is shown.
struct SeasonPassProgressDefinition {
    int StepIndex = 0;   // of the step that the player works towards; behind the last one when all are passed
    int BadgeCount = 0;  // within that step
    int TotalStepBadgeCount = 0;

    friend bool operator==(const SeasonPassProgressDefinition&, const SeasonPassProgressDefinition&) = default;
};

// Between badges in all and places on the track.
namespace SeasonPassBadgeCountUtility {

SeasonPassProgressDefinition GetProgressDefinition(const SeasonPassStepHandler& track, int totalBadgeCount);
// What the lobby last showed.
SeasonPassProgressDefinition GetPresentationProgressDefinition(const SeasonPassStepHandler& track,
                                                               const SeasonPassProfiler& stored);
int GetStepNeededBadgeCount(const std::vector<SeasonPassStep>& steps, int stepIndex);  // by itself
int ConvertStepIndexToTotalBadgesCount(const std::vector<SeasonPassStep>& steps, int stepIndex);

}  // namespace SeasonPassBadgeCountUtility

}  // namespace SeasonPass
