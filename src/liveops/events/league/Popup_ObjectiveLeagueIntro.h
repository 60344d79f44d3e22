#pragma once

#include "economy/Reward.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace ObjectiveLeague {

class ObjectiveLeagueEventController;

// Says what the league is about, and how many points are missing to join it. If the player has enough, he joins while
// he is looking at it.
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

    float sliderSpeed = 0.6f;  // how much of the whole bar it moves in a second
    Ref<Image> collectedSlider;
    Ref<TextAdapter> collectedText;
    Ref<TextAdapter> infoText;
    std::string infoTextFormat;  // a term with a place for the points that it takes
    Ref<Node> rewardContainer;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Button> playButton;
};

}  // namespace ObjectiveLeague
