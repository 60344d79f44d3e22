#pragma once

#include "board/engine/Events.h"
#include "clan/client/ClanController.h"
#include "foundation/base/Hears.h"
#include "social/view/InboxTab.h"

namespace Clan {

// Tells players without a team, in their inbox, that they can join one.
class ClanTeamsIntroductionInboxHandler : public Living {
    using This = ClanTeamsIntroductionInboxHandler;

  public:
    explicit ClanTeamsIntroductionInboxHandler(ClanController& clan) : clan(clan) {}

  private:
    void Refresh();
    void RefreshBanner();
    void OpenClan();

    ClanController& clan;
    bool isMyTeamRefreshedAtleastOnce = false;
    Hears<MainMenuOpenEvent> menuOpened{*this, &This::Refresh};
    Hears<OnInboxTabOpened> inboxOpened{*this, &This::Refresh};
};

}  // namespace Clan
