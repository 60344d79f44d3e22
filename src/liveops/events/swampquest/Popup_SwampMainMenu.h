#pragma once

#include <vector>

#include "liveops/events/swampquest/SwampQuestAvatarPresenter.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace SwampQuest {

class SwampQuestEventController;

// Shows how the others join. The run starts once all are there, or when the player closes the popup.
class Popup_SwampMainMenu : public GameState {
  public:
    void Setup(SwampQuestEventController& newQuest);
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Routine StartJoinAnimationCount();
    Routine AppearAvatars();
    void ShowCount(float count);
    void Appear(SwampQuestAvatarPresenter& participant);

    Ptr<SwampQuestEventController> quest;
    Ref<TextAdapter> playerJoinCountText;
    Ref<SwampQuestAvatarPresenter> playerAvatarPresenter;
    std::vector<Ref<SwampQuestAvatarPresenter>> botAvatarPresenters;
    Ref<SoundSource> joinSound;
    float playerJoinDuration = 3;  // in seconds
    float postAnimationDelay = 0.8f;
};

}  // namespace SwampQuest
