#pragma once

#include "runtime/interface/Canvas.h"
#include "shell/framework/GameState.h"

class Camera;

// Lies unseen over everything and takes all touches, until whoever opened it closes it.
class Popup_TouchDisabler : public GameState {
  public:
    void Back() override {}
};

// The black behind a video, drawn by the camera that shows the video.
class Popup_VideoBlackUnderlay : public GameState {
  public:
    void Setup(Camera& camera);
    void Describe(Fields& field) override;

  private:
    Ref<Canvas> renderCanvas;
};

// Who made the game. All of it stands in the template.
class Popup_Credits : public GameState {};

// Says that the competition of the neighbours is closed. All of it stands in the template, too.
class Popup_NeighborhoodChallengeNotAvailable : public GameState {};
