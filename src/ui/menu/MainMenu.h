#pragma once

#include "shell/framework/GameManager.h"

class HudPresentationController;

// The main menu as features see it, which lie below its screen.
class MainMenu : public virtual Living {
  public:
    // The one that is open, if the player is on the map and not in a story at the start of a day.
    static Ptr<MainMenu> Instance() { return GameManager::Instance()->GetPopup<MainMenu>(); }

    virtual void Hide() = 0;  // while a story plays on the map; it stays open
    virtual void Show() = 0;
    virtual void UpdateGui() = 0;  // reads anew what the player owns
    virtual HudPresentationController& Hud() const = 0;
};
