/*
 * Owns the clan's controller together with the services, inbox handlers and tutorials that work
 * with it, so that they come and go as one.
 */
#pragma once

#include <optional>

#include "clan/game/ClanAnalyticsController.h"
#include "clan/game/ClanIntroManager.h"
#include "clan/game/ClanLevelProgressManager.h"
#include "clan/game/ClanMainPopupManager.h"
#include "clan/game/ClanTutorialManager.h"
#include "clan/inbox/ClanDonationsInboxHandler.h"
#include "clan/inbox/ClanTeamsIntroductionInboxHandler.h"
#include "foundation/base/Provided.h"

namespace Clan {

// The clan, if the server's document has one when the game scene starts.
class ClanServices {
  public:
    ClanServices();

  private:
    // The order of the members matters. The controller is constructed first, as those below take
    // references to it or to its users, and it is destroyed last, after all that use it.
    struct Parts {
        Parts();
        Provided<ClanController> clan;
        Provided<ClanIntroManager> intro;
        Provided<ClanMainPopupManager> mainPopup{*clan};
        Provided<ClanLevelProgressManager> levelProgress{clan->users};
        Provided<ClanDonationsInboxHandler> donationsInbox{*clan};
        ClanTeamsIntroductionInboxHandler teamsIntroductionInbox{*clan};
        ClanTutorialManager tutorials;
        ClanAnalyticsController analytics;
    };
    // Stays empty if the clan is not active, and then none of the parts listens to events.
    std::optional<Parts> parts;
};

}  // namespace Clan
