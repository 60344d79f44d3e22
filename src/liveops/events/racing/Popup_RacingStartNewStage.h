#pragma once

#include "liveops/events/racing/RacingMainMenuHandler.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"

namespace Racing {

// Invites the player to a stage: to the first one, to the next one after a win, or to another attempt. Without a
// connection, it waits for one.
class Popup_RacingStartNewStage : public GameState {
  public:
    void Setup(RacingEventController& newRace, StageOffer newOffer);
    void OnPlayClick();

    void Describe(Fields& field) override;

  private:
    void Show(bool isConnected);

    Ptr<RacingEventController> race;
    StageOffer offer = StageOffer::Intro;
    Connection connectionChanged;

    std::string introTerm;
    std::string newStageTerm;
    std::string loseTerm;
    Ref<Image> banner;
    std::vector<std::string> stageBanners;  // by stage, where each has its own
    Ref<TextAdapter> title;
    Ref<TextAdapter> description;
    Ref<RemainedTimePresenter> timer;
    Ref<Button> playButton;
    Ref<Node> connectionSceneNode;  // says that it waits for a connection
};

}  // namespace Racing
