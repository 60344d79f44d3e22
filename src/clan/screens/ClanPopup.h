#pragma once

#include "shell/framework/GameManager.h"
#include "ui/TextAdapter.h"

namespace Clan {

// All popups of the clan close when the player's team changes.
class ClanPopup : public GameState {};

// Shown while a server is asked.
class Popup_ClanWaiting : public ClanPopup {
  public:
    void Back() override {}
};

// Opens the waiting popup. Every answer of the server has to end it:
//
//     const ClanWaiting waiting;
//     clan.teams.LeaveTeam({*this, [this, waiting] { waiting.End(); … }}, …);
class ClanWaiting {
  public:
    ClanWaiting() : popup(GameManager::Instance()->OpenPopup<Popup_ClanWaiting>().Get()) {}
    void End() const {
        if (popup) popup->Close();
    }

  private:
    Ref<Popup_ClanWaiting> popup;
};

}  // namespace Clan
