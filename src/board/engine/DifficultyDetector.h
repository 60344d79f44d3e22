#pragma once

#include "board/engine/Events.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"

// Notices a player who fails one level of the campaign after another. What it knows outlives the run.
class DifficultyDetector : public Living {
  public:
    enum class DetectionState { NotDetected = 0, Detected = 1 };

    DifficultyDetector(int neededLooseCount, Question<bool> isInCampaignLevel);

    DetectionState State() const { return static_cast<DetectionState>(storedState.Get()); }
    int LooseCount() const { return storedLooseCount.Get(); }
    // None while nothing is detected.
    TimeSpan GetPassedTimeFromDetection() const;
    void Restart();

  private:
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnFailure();
    void Detect();

    const int neededLooseCount;
    const Question<bool> isInCampaignLevel;
    DeviceClock& clock;
    PersistentInt storedLooseCount{"DynamicDifficulty_LastLevelLoosedCount"};
    PersistentInt storedState{"DynamicDifficulty_DifficultyDetected"};
    PersistentLong storedDetectionTime{"DynamicDifficulty_DifficultyDetectionTime"};  // as DateTime::FileTime, or 0
    Hears<LevelEndedEvent> levelEnded{*this, &DifficultyDetector::OnLevelEnded};
    // A lost level counts only when the player does not go on with it.
    Hears<LevelGaveUpEvent> gaveUp{*this, &DifficultyDetector::OnFailure};
    Hears<LevelAbortedEvent> aborted{*this, &DifficultyDetector::OnFailure};
    Hears<LevelRetriedEvent> retried{*this, &DifficultyDetector::OnFailure};
};
