#pragma once

#include <functional>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/EventManager.h"
#include "foundation/base/PersistentTypes.h"

// Notices a player who fails one level of the campaign after another. What it knows outlives the run.
class DifficultyDetector : public EventListener {
  public:
    enum class DetectionState { NotDetected = 0, Detected = 1 };

    DifficultyDetector(int neededLooseCount, std::function<bool()> isInCampaignLevel);

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

    DetectionState State() const { return static_cast<DetectionState>(storedState.Get()); }
    int LooseCount() const { return storedLooseCount.Get(); }
    // None while nothing is detected.
    TimeSpan GetPassedTimeFromDetection() const;
    void Restart();

  private:
    void Detect();

    const int neededLooseCount;
    const std::function<bool()> isInCampaignLevel;
    DeviceClock& clock;
    PersistentInt storedLooseCount{"DynamicDifficulty_LastLevelLoosedCount"};
    PersistentInt storedState{"DynamicDifficulty_DifficultyDetected"};
    PersistentLong storedDetectionTime{"DynamicDifficulty_DifficultyDetectionTime"};  // as DateTime::FileTime, or 0
};
