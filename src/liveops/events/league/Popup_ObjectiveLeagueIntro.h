#pragma once

#include "economy/Reward.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace ObjectiveLeague {

class ObjectiveLeagueEventController;

// What the league is about, and how much is lacking to join it. Who has enough joins before his own eyes.
class Popup_ObjectiveLeagueIntro : public GameState {
  public:
    void Setup(ObjectiveLeagueEventController& newLeague);
    void OnPlayClick();

    ScreenPlace ReportedAs() const override;
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void ShowJoinReward();

    Ptr<ObjectiveLeagueEventController> league;
    std::unique_ptr<Reward> joinReward;
    float shownProgress = 0;
    bool joined = false;

    float sliderSpeed = 0.6f;  // of the whole bar, in a second
    Ref<Image> collectedSlider;
    Ref<TextAdapter> collectedText;
    Ref<TextAdapter> infoText;
    std::string infoTextFormat;  // a term, with the points that it takes
    Ref<Node> rewardContainer;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Button> playButton;
};

}  // namespace ObjectiveLeague
