/*
 * Holds one tutorial for each explained page and the two listeners that start them.
 */
#pragma once

#include "clan/game/Events.h"
#include "foundation/base/Hears.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace Clan {

// These types add nothing to their base. They exist so that each page's settings can be looked up
// by type.
struct ClanJoinATeamTutorials : ExternalTutorialSettings {};
struct ClanCreateTeamTutorials : ExternalTutorialSettings {};
struct ClanChatTutorials : ExternalTutorialSettings {};

// Explains three of the clan's pages when the player first sees them.
class ClanTutorialManager : public Living {
  public:
    ClanTutorialManager();

  private:
    void OnTabSwitched(const OnClanTabSwitched& event);
    void ExplainChat();

    ExternalTutorialManager joinATeam;
    ExternalTutorialManager createTeam;
    ExternalTutorialManager chat;
    // The listeners stand below the tutorials, so they are constructed after them and destroyed
    // before them, and no event reaches a tutorial that does not exist.
    Hears<OnClanTabSwitched> tabSwitched{*this, &ClanTutorialManager::OnTabSwitched};
    Hears<OnClanJoinRewardShownEvent> joinRewardShown{*this, &ClanTutorialManager::ExplainChat};
};

}  // namespace Clan
