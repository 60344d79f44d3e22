#pragma once

#include "liveops/events/common/EventButton.h"

namespace Racing {

class RacingEventController;

// The race's button: the player's place while a stage runs, and what he can do otherwise. Each time the menu opens it
// tells how far the last level has brought him.
class RacingMainMenuButton : public EventMainMenuButton {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Routine KeepUpToDate();
    void ShowState();
    void ShowNotificationObject(int progress);
    void ShowReport();

    Ptr<RacingEventController> race;
    Ref<Node> mainIconObject;
    Ref<Node> rateObject;
    Ref<TextAdapter> rateText;
    Ref<Node> claimButtonObject;
    Ref<Node> startStageButtonObject;
    Ref<Node> timerObject;
    Ref<Node> notificationObject;  // "+1"
    Ref<TextAdapter> notificationText;
    Ref<Node> reporterObject;  // takes the icon's place to say that one step is left
    Ref<Node> reporterBubbleSceneNode;
};

}  // namespace Racing
