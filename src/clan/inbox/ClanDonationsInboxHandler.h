/*
 * Keeps the inbox's entries for donated lives up to date. The main menu, the clan's button and the
 * opened inbox each start a refresh, which fetches the donations through the refresher and shows
 * them with UpdateInboxState.
 */
#pragma once

#include "board/engine/Events.h"
#include "clan/client/ClanController.h"
#include "clan/game/ClanContentRefresher.h"
#include "clan/game/Events.h"
#include "foundation/base/Hears.h"
#include "social/view/InboxTab.h"
#include "ui/menu/LifeInbox.h"

namespace Clan {

class ClanDonationInboxElement;

// Puts lives from other players into the player's inbox, where he takes as many as he has room for.
class ClanDonationsInboxHandler : public LifeInbox {
  public:
    // The body runs after all members have been initialized, so the refresher is ready for this
    // first fetch.
    explicit ClanDonationsInboxHandler(ClanController& clan) : clan(clan) { Refresh(); }

    bool IsAvailable() const override;
    void OpenInbox() override;

  private:
    void Refresh() { refresher.TryRefreshContent(); }
    void Fetch(OnSuccess onSuccess, OnFail onFail);
    // Compares the lives asked for with the fetched donations, so it runs after a fetch and around
    // each attempt to take lives.
    void GiveTaken();
    void UpdateInboxState();
    void TryConsumeDonation(const Donation& donation, ClanDonationInboxElement& element);

    ClanController& clan;
    ClanContentRefresher refresher{{*this, &ClanDonationsInboxHandler::Fetch},
                                   {*this, &ClanDonationsInboxHandler::UpdateInboxState}};
    Hears<MainMenuOpenEvent> menuOpened{*this, &ClanDonationsInboxHandler::Refresh};
    Hears<OnClanButtonClickedEvent> buttonClicked{*this, &ClanDonationsInboxHandler::Refresh};
    Hears<OnInboxTabOpened> inboxOpened{*this, &ClanDonationsInboxHandler::Refresh};
};

}  // namespace Clan
