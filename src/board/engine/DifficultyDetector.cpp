/*
 * Counts failed campaign levels in stored values and switches to Detected once neededLooseCount is
 * reached. A campaign win clears the count, the state and the time.
 */
#include "board/engine/DifficultyDetector.h"

#include <utility>

DifficultyDetector::DifficultyDetector(int neededLooseCount, Question<bool> isInCampaignLevel)
    : neededLooseCount(neededLooseCount),
      isInCampaignLevel(std::move(isInCampaignLevel)),
      clock(ServiceLocator::Find<DeviceClock>()) {}

void DifficultyDetector::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result == LevelResult::Win && isInCampaignLevel()) Restart();
}

void DifficultyDetector::OnFailure() {
    // Once detected, further failures are not counted. With a needed count of 3, the third failure
    // detects and the count stays at 3 until Restart.
    if (!isInCampaignLevel() || State() == DetectionState::Detected) return;
    storedLooseCount.Set(LooseCount() + 1);
    if (LooseCount() >= neededLooseCount) Detect();
}

TimeSpan DifficultyDetector::GetPassedTimeFromDetection() const {
    if (State() == DetectionState::NotDetected) return {};
    const DateTime now = clock.UtcNow();
    // If detection was at 10:00 and the clock now says 9:00, the stored time becomes 9:00. The
    // result is then zero instead of negative, and time passes normally from there.
    if (storedDetectionTime.Get() > now.FileTime()) storedDetectionTime.Set(now.FileTime());  // the clock was set back
    return now - DateTime::FromFileTime(storedDetectionTime.Get());
}

void DifficultyDetector::Detect() {
    storedState.Set(static_cast<int>(DetectionState::Detected));
    storedDetectionTime.Set(clock.UtcNow().FileTime());
}

void DifficultyDetector::Restart() {
    storedState.Set(static_cast<int>(DetectionState::NotDetected));
    storedLooseCount.Set(0);
    storedDetectionTime.Set(0);
}
