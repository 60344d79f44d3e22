#pragma once

#include "liveops/events/seasonpass/lobby/SeasonPassLobbyRewardBundlePresentation.h"

namespace SeasonPass {

// The number of a step, in the colour of its part of the season. The first step has a star instead.
class SeasonPassLobbyStepCounterPresentation : public Base {
  public:
    void Setup(int step);

    void Describe(Fields& field) override;

  private:
    struct SeasonPassStepSpriteData {
        int lastStepOfStageIndex = 0;  // the step at which the next part begins
        std::string stepSprite;

        void Describe(Fields& field);
    };
    std::vector<SeasonPassStepSpriteData> spriteData;
    Ref<TextAdapter> countText;
    Ref<Image> starImage;
    Ref<Image> leftBarImage;
    Ref<Image> backgroundImage;
};

// A step on the track. The reward for players with the ticket is above it, and the one for everybody below.
class SeasonPassLobbyStepPresentation : public Base {
  public:
    SeasonPassLobbyRewardBundlePresentation& TopReward() const { return *topReward; }
    SeasonPassLobbyRewardBundlePresentation& BottomReward() const { return *bottomReward; }
    void SetStep(int index) { counterPresentation->Setup(index); }

    void UpdateClaimVisuals();
    void UpdateLockVisuals();
    void UpdateVisualsToLastShownState();

    void Describe(Fields& field) override;

  private:
    Ref<SeasonPassLobbyRewardBundlePresentation> topReward;
    Ref<SeasonPassLobbyStepCounterPresentation> counterPresentation;
    Ref<SeasonPassLobbyRewardBundlePresentation> bottomReward;
};

}  // namespace SeasonPass
