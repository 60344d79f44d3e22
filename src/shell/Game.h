#pragma once

#include <memory>

#include "foundation/base/EventManager.h"
#include "shell/framework/GameManager.h"
#include "ui/transitions/PopupTransitionEffectController.h"

class GameSceneServices;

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

// The game scene is there.
struct GameOpenEvent : GameEvent {};
