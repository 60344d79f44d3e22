#pragma once

#include "liveops/events/orchardguard/RamboEventMetaData.h"
#include "liveops/events/orchardguard/lobby/RamboStepListItem.h"
#include "runtime/interface/Image.h"
#include "runtime/sound/SoundSource.h"

namespace Rambo {

// The ladder as it lies in the lobby: a bar with its steps, and the run of wins that moves along it.
class RamboLadder : public Base {
  public:
    void Setup(const ObjectiveOfferLevel& newLevel, int score);

    Routine MoveTo(int score, float seconds);
    Routine Climb(int score);        // or falls; the time depends on the number of wins
    Routine LoseRun(int lostScore);  // down to 0; the guard of the lost step walks back
    void UpdateSteps();              // the guard goes to the step that is shown as reached

    bool Shows(const ObjectiveOfferLevel& other) const { return level == &other; }
    int GetCurrentStepIndex() const { return level->GetCurrentStepIndex(progressValue); }
    RamboStepListItem& CurrentStep() const { return *steps.at(GetCurrentStepIndex()); }
    void ShowBubbles();

    void Describe(Fields& field) override;

  private:
    float PlaceOf(float score) const;  // along the bar, from its middle
    void ShowProgress(float score);
    void Explode(int step);
    Routine WalkBack(int lostScore);
    void JumpStepAnimation();

    Ptr<const ObjectiveOfferLevel> level;
    std::vector<Ref<RamboStepListItem>> steps;
    float progressValue = 0;  // the score that is shown
    float direction = 1;      // -1 where people read from the right

    Ref<Image> progressSlider;
    Ref<Node> cursor;
    Ref<TextAdapter> cursorText;
    Ref<Node> stepsList;
    Ref<RamboStepListItem> stepMolde;
    Ref<Node> explosionMolde;
    Ref<SoundSource> effectAudio;
    std::string explosionClip;
    Ref<Rig> walkSkeletonGraphic;

    float delayFactor = 0.2f;      // seconds for each win
    float walkDelayFactor = 0.3f;  // the same, on foot
    float walkEndDelay = 0.5f;
};

}  // namespace Rambo
