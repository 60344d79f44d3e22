#pragma once

#include "liveops/events/swampquest/SwampQuestProfiler.h"
#include "liveops/events/swampquest/lobby/SwampQuestLobbyAvatarsView.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace SwampQuest {

class SwampQuestEventController;

// The quest's lobby: the swamp, the stones across it, and who is still in. It shows the result of the last level.
class State_SwampQuestLobby : public GameState {
  public:
    void Setup(SwampQuestEventController& newQuest, SwampQuestOpenLobbyState newState);  // right after it was opened

    void OnPlayClick();
    void OnPrizeClick();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void ShowPlayButton();
    void OnTimeOver();
    void ShowInitialState(int step, int fallenAtStep);
    std::vector<int> FallersAt(int step) const;
    void SetCounters(int step);
    Routine AnimateStepChanged();
    Routine PlayLoseAnimation();
    Routine LeaveWithPrize();
    void ShowCompletedReward();

    Ptr<SwampQuestEventController> quest;
    SwampQuestOpenLobbyState state{};

    Ref<SwampQuestLobbyAvatarsView> avatarsView;
    Ref<TextAdapter> levelsText;
    Ref<TextAdapter> playersText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> playButton;
    Ref<Node> lostMessage;
    Ref<Node> completedRewardSceneNode;
    Ref<Button> completedRewardButton;
    Ref<TextAdapter> finishStepCoinRewardsText;
    Ref<SwampQuestAvatarPresenter> finishStepPlayerAvatarPresenter;
    float delayBeforeStepAnimation = 1;  // in seconds, as all of them
    float delayBeforeReward = 0.7f;
    float delayAfterPrize = 1;
    float delayBeforeLoseAnimation = 1;
    float delayAfterLoseAnimation = 2.2f;
};

}  // namespace SwampQuest
