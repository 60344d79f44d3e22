#pragma once

#include "liveops/events/joker/JokerEventMetaData.h"
#include "runtime/Math.h"

namespace Joker {

// One step of the ladder: what its boxes may hold, and how likely the joker is.
struct JokerStep {
    int stageIndex = 0;
    Color color;  // of its stage
    std::vector<SelectableReward> rewards;
    JokerChance chance;
};

// The way up to the final prize, stage after stage, and how far the player has come.
class JokerStageHandler {
  public:
    static constexpr int OfferSize = 3;

    explicit JokerStageHandler(const JokerEventMetaData& data);

    const std::vector<JokerStep>& Steps() const { return steps; }
    int ActiveStepIndex() const;  // the last one if all are passed
    const JokerStep& ActiveStep() const { return steps.at(ActiveStepIndex()); }
    bool AreAllStagesPassed() const { return passed >= static_cast<int>(steps.size()); }
    void PassActiveStep() { ++passed; }
    void ResetAllStage() { passed = 0; }

    RewardList DrawOffer() const;           // for the active step, each of another kind
    bool DrawJoker(bool isFirstTry) const;  // true if the joker is in the box that is being opened

  private:
    std::vector<JokerStep> steps;
    int passed = 0;
};

}  // namespace Joker
