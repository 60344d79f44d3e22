#include "board/engine/DifficultyDetector.h"

#include <utility>

#include "board/engine/Events.h"

DifficultyDetector::DifficultyDetector(int neededLooseCount, std::function<bool()> isInCampaignLevel)
    : neededLooseCount(neededLooseCount),
      isInCampaignLevel(std::move(isInCampaignLevel)),
      clock(ServiceLocator::Find<DeviceClock>()) {
    ServiceLocator::Find<EventManager>().Register(*this);
}

void DifficultyDetector::OnEvent(const GameEvent& event, Ptr<Living> sender) {
    // A lost level counts only when the player does not go on with it.
    const bool isFailure = As<LevelGaveUpEvent>(event) || As<LevelAbortedEvent>(event) || As<LevelRetriedEvent>(event);
    const Ptr<const LevelEndedEvent> ended = As<LevelEndedEvent>(event);
    const bool isWin = ended && ended->result == LevelResult::Win;
    if ((!isFailure && !isWin) || !isInCampaignLevel()) return;

    if (isWin) {
        Restart();
    } else if (State() == DetectionState::NotDetected) {
        storedLooseCount.Set(LooseCount() + 1);
        if (LooseCount() >= neededLooseCount) Detect();
    }
}

TimeSpan DifficultyDetector::GetPassedTimeFromDetection() const {
    if (State() == DetectionState::NotDetected) return {};
    return clock.UtcNow() - DateTime::FromFileTime(storedDetectionTime.Get());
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
