#pragma once

#include <memory>

#include "shell/framework/GameManager.h"
#include "ui/transitions/PopupTransitionEffectController.h"

struct GameSceneServices;

// The root of the game scene. It owns what lives as long as the scene, drives it, and opens the first screen.
class Game : public GameManager {
  public:
    Game();
    ~Game() override;

  protected:
    void OnCreated() override;
    void Start() override;
    void Update() override;
    void OnFocusChanged(bool focused) override;
    void OnPauseChanged(bool paused) override;

  private:
    void TellOpening();

    std::unique_ptr<GameSceneServices> services;
    std::unique_ptr<PopupTransitionEffectController> popupTransitionEffectController;
};
