#pragma once

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace SwampQuest {

class SwampQuestEventController;

// Says what the quest is about, and invites the player to join.
class Popup_SwampIntro : public GameState {
  public:
    void Setup(SwampQuestEventController& newQuest);
    void EnterToMainMenuPopUp();

    void Describe(Fields& field) override;

  private:
    Ptr<SwampQuestEventController> quest;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<TextAdapter> messageText;
    Ref<Button> mainMenuButton;
};

}  // namespace SwampQuest
