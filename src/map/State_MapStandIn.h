#pragma once

#include "board/engine/Events.h"
#include "shell/framework/GameState.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/menu/HudPresentationController.h"

// A plain meadow between levels, until there are a map to walk on and a main menu.
class State_MapStandIn : public GameState {
  public:
    void OpenMainMenu() {
        ServiceLocator::Find<EventManager>().Propagate(MainMenuOpenEvent(), this);
        OnPlayClick();
    }
    void OnPlayClick() { LevelInfoOpener::TryToOpenLevelInfo({*this, &State_MapStandIn::UpdateGui}); }
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    void UpdateGui() {
        for (HudType type : {HudType::Coin, HudType::Star}) hudPresentationController->UpdateHud(type);
    }

    Ref<HudPresentationController> hudPresentationController;
};
