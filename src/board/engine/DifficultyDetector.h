#pragma once

#include "board/engine/Events.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"

// Notices when a player keeps failing levels of the campaign. Its state is stored and survives a restart of the game.
class DifficultyDetector : public Living {
  public:
    enum class DetectionState { NotDetected = 0, Detected = 1 };

    DifficultyDetector(int neededLooseCount, Question<bool> isInCampaignLevel);

    DetectionState State() const { return static_cast<DetectionState>(storedState.Get()); }
    int LooseCount() const { return storedLooseCount.Get(); }
    // Zero while no difficulty is detected.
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
    // A lost level only counts as a failure if the player does not continue it.
    Hears<LevelGaveUpEvent> gaveUp{*this, &DifficultyDetector::OnFailure};
    Hears<LevelAbortedEvent> aborted{*this, &DifficultyDetector::OnFailure};
    Hears<LevelRetriedEvent> retried{*this, &DifficultyDetector::OnFailure};
};
