#pragma once

#include "liveops/events/racing/RacingLobbyTrackPresenter.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Particles.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace Racing {

class RacingEventController;

// The race's lobby, with the track. It shows how far everybody has come since the player was last here, and what he can
// do: take his prize, start the next stage, or play.
class State_RacingLobby : public GameState {
  public:
    // With match-making it looks for opponents first, and then starts the stage.
    void Setup(RacingEventController& newRace, bool newNeedsMatchMaking);

    void OnClaimClick();
    void OnStartClick();
    void OnPlayClick();
    void OnInfoClick();
    void Back() override;

    ScreenPlace ReportedAs() const override;
    void Describe(Fields& field) override;

  protected:
    void OnFocusChanged(bool focused) override;

  private:
    void Refresh();
    void OnConnectionChanged(bool);
    Routine PlayMatchMaking();
    Routine ShowStrangers();
    void ShowWaiting(std::string_view term, bool withStrangers);
    void ShowMainBoard();
    void FadeInWindow();
    void AnimateRigbone();
    void PlayMascot(std::size_t animation);

    Ptr<RacingEventController> race;
    bool needsMatchMaking = false;
    std::optional<bool> hasFoundBots;  // once that is known
    RunningRoutine matchMaking;
    RunningRoutine passingStrangers;
    Connection connectionChanged;
    std::optional<ExternalTutorialManager> tutorial;

    Ref<TextAdapter> titleText;
    Ref<RemainedTimePresenter> timer;
    Ref<TextAdapter> neededWinsStandText;
    Ref<TextAdapter> stageCountStandText;
    Ref<CanvasGroup> window;  // everything that belongs to a stage
    Ref<RacingLobbyTrackPresenter> track;
    Ref<Node> claimButton;
    Ref<Node> startButton;
    Ref<Node> playButton;

    Ref<Node> waiting;  // for opponents, or for the connection
    Ref<Node> spinner;
    Ref<TextAdapter> waitingText;
    std::vector<Ref<Image>> strangers;  // faces that go by

    Ref<Rig> brisquelRigbone;
    Vector2 brisquelComesFrom{-160, 0};
    std::vector<std::string> idleAnimations{"Idle0"};  // one after another
    std::string winAnimation = "Dance0";
    Ref<Particles> winParticleSystem;
};

}  // namespace Racing
