#pragma once

#include "runtime/film/FilmPlayer.h"
#include "shell/framework/GameState.h"
#include "ui/film/VideoControls.h"

enum class VideoPlayerControlOptions { OnlyControls = 0, OnlySkip = 1 };

// The controls that lie over a film while it plays. The video player closes them.
class Popup_VideoPlayerController : public GameState {
  public:
    void Setup(FilmPlayer& newFilm, VideoPlayerControlOptions controlOptions);

    void HandlePausePlay();
    void StepForward() { Step(FramesInAStep); }
    void StepBackward() { Step(-FramesInAStep); }
    void MoveToEnd();
    void Back() override;  // skips the film if it was opened from the settings, but not at the first start

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    static constexpr int FramesInAStep = 48;
    void Step(int frames);
    void Seek(float progress);
    void Hold();
    void LetGo();

    Ref<Node> pauseButton;
    Ref<Node> playButton;
    Ref<Node> stepForwardButton;
    Ref<Node> stepBackwardButton;
    Ref<Node> skipButton;
    Ref<VideoProgressPresentation> progressPresentation;
    Ref<ControllerAutoHider> autoHider;

    Ref<FilmPlayer> film;
    Connection seeking, holding, lettingGo;
};
