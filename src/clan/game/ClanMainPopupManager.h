#pragma once

#include <memory>

#include "clan/client/ClanController.h"
#include "clan/game/Events.h"
#include "foundation/base/Hears.h"
#include "server/client/BrisquelJWTRequestHandler.h"

namespace Clan {

class Popup_ClanWaiting;

// Opens the clan once everything that it shows first has been fetched, and opens it again whenever the player's team
// changes.
class ClanMainPopupManager : public virtual Service {
  public:
    explicit ClanMainPopupManager(ClanController& clan) : clan(clan) {}

    void OpenClanMainPopup();  // at once, with what is known
    void OpenAnew();           // if any of the clan's popups is open

  private:
    void TryOpen();
    void SynchronizeName();
    void RefreshMe();
    void RefreshMyTeam();
    void RefreshMessages();
    void Finish();
    void Fail(const ClanFailureResponse& error);
    void EndFlow();
    Delegate<> Then(void (ClanMainPopupManager::*step)());
    void OnTeamChanged();

    ClanController& clan;
    std::unique_ptr<Living> flow;  // owns the callbacks that still count: a new flow silences the one before
    Ref<Popup_ClanWaiting> waitingPopup;
    Hears<OnClanButtonClickedEvent> buttonClicked{*this, &ClanMainPopupManager::TryOpen};
    Hears<OnClanIntroConfirmed> introConfirmed{*this, &ClanMainPopupManager::TryOpen};
    Hears<OnTeamChangedEvent> teamChanged{*this, &ClanMainPopupManager::OnTeamChanged};
};

}  // namespace Clan
