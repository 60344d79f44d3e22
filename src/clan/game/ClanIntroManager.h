#pragma once

#include "clan/game/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

namespace Clan {

// Tells the player about the clan once he may use it, unless he has found it by himself.
class ClanIntroManager : public virtual Service {
  public:
    ClanIntroManager();

    static void OpenIntroPopup();

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);
    void OnClanButtonClicked();
    void SetIntroAsShown();

    const PersistentBool hasShownIntro{"Clan_Is_Intro_Shown"};
    MenuTask task;
    Hears<OnClanButtonClickedEvent> buttonClicked{*this, &ClanIntroManager::OnClanButtonClicked};
    Hears<OnClanIntroConfirmed> confirmed{*this, &ClanIntroManager::SetIntroAsShown};
};

}  // namespace Clan
