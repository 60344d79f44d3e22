#pragma once

#include "shell/framework/GameManager.h"

class HudPresentationController;

// The main menu as features see it. They lie in lower layers than its screen, so they cannot use that directly.
class MainMenu : public virtual Living {
  public:
    // The open menu. It is absent when the player is not on the map, and during a story at the start of a day.
    static Ptr<MainMenu> Instance() { return GameManager::Instance()->GetPopup<MainMenu>(); }

    virtual void Hide() = 0;  // while a story plays on the map; it stays open
    virtual void Show() = 0;
    virtual void UpdateGui() = 0;  // reads again what the player owns
    virtual HudPresentationController& Hud() const = 0;
};
