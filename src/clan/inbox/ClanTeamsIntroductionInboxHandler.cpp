/*
 * Shows a banner in the inbox while the player is known to have no team, and opens the clan when
 * it is tapped. A refresh draws the banner at once from what is known, and again when the server
 * has told about the team.
 */
#include "clan/inbox/ClanTeamsIntroductionInboxHandler.h"

#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "clan/inbox/InboxElements.h"
#include "map/story/Popup_Tasks.h"
#include "shell/framework/GameManager.h"
#include "social/view/InboxManager.h"

namespace Clan {

void ClanTeamsIntroductionInboxHandler::Refresh() {
    const auto succeed = [this] {
        // Before the first answer, an empty team may just not have been fetched yet, so the banner
        // waits for this. Later failures do not take it back.
        isMyTeamRefreshedAtleastOnce = true;
        RefreshBanner();
    };
    if (ClanUnlocknessUtilities::IsClanUnlocked()) clan.teams.RefreshMyTeam({*this, succeed}, {});
    RefreshBanner();
}

void ClanTeamsIntroductionInboxHandler::RefreshBanner() {
    constexpr const char* CLAN_INBOX_ELEMENT_ID = "Clan_INBOX_ELEMENT_ID_TEAMS_INTRODUCTION_BANNER";
    constexpr int INBOX_ORDER_INDEX = 0;
    InboxManager& inbox = ServiceLocator::Find<InboxManager>();
    // Removed first in every case, so the banner goes away once the player has a team and is not
    // registered twice.
    inbox.UnRegisterInboxElement(CLAN_INBOX_ELEMENT_ID);
    const auto setup = [this](Node& node) { node.Get<ClanMessageInboxElement>()->Setup({*this, &This::OpenClan}); };
    if (isMyTeamRefreshedAtleastOnce && !clan.models.myTeam && ClanUnlocknessUtilities::IsClanUnlocked())
        inbox.RegisterInboxElement(CLAN_INBOX_ELEMENT_ID, INBOX_ORDER_INDEX,
                                   "Moldes/clan/inbox/ClanTeamsIntroductionInboxElement", {*this, setup});
    inbox.TryForceUpdateInboxTabPresenter();
}

void ClanTeamsIntroductionInboxHandler::OpenClan() {
    if (const auto tasks = GameManager::Instance()->GetPopup<Popup_Tasks>()) tasks->Back();
    // ClanMainPopupManager hears this event and opens the clan, just as after a click on the
    // clan's button.
    Events().Propagate(OnClanButtonClickedEvent());
}

}  // namespace Clan
