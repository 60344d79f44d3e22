#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/sound/SoundSource.h"
#include "ui/TextAdapter.h"

namespace JourneyOffer {

struct JourneyOfferRewardBundleSteps;

// A step's card. It counts up the levels that the player has won since the offer was last shown.
class JourneyOfferItem : public Base {
  public:
    struct Wins {
        int shown = 0;
        int now = 0;
    };
    void Setup(const JourneyOfferRewardBundleSteps& step, Wins wins);
    bool HasNews() const { return shownWins < wins; }
    void SetDelay(float seconds) { delay = seconds; }
    std::string BubbleText() const;

    void OnClick() { Tapped(); }
    Delegate<> Tapped;
    Delegate<> Reached;  // called when the player has seen the step being reached

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void ShowProgress(float progress);
    void OnCounted();

    int winCount = 0;  // that the step needs; the next two are never larger
    int shownWins = 0;
    int wins = 0;
    float delay = 0;

    Ref<Node> claimableSceneNode;  // marks a step that is reached
    Ref<SoundSource> reachedSound;
    Ref<Image> rewardSlider;
    Ref<TextAdapter> sliderText;
    Ref<TextAdapter> rewardText;
    Ref<TextAdapter> levelToWin;
    float sliderDuration = 0.6f;
    float scaleDuration = 0.15f;
    float scaleUpSize = 1.08f;
};

}  // namespace JourneyOffer
