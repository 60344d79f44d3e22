#pragma once

#include "shell/framework/GameState.h"
#include "ui/menu/HudPresentationController.h"

// What the player owns and the way to the next level, until there is a main menu.
class Popup_MainMenuStandIn : public GameState {
  public:
    void Setup();
    void OnPlayClick();
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    void UpdateGui();

    Ref<HudPresentationController> hudPresentationController;
};
