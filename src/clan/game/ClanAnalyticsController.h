/*
 * Connects events of the clan to private handlers, so creating the object is all it takes to start
 * measuring. The handlers take no arguments: what counts is that an event happened, not what it
 * contains.
 */
#pragma once

#include "clan/game/Events.h"
#include "foundation/base/Hears.h"

namespace Clan {

// Measures what players do with the clan.
class ClanAnalyticsController : public Living {
    using This = ClanAnalyticsController;

  public:
    ClanAnalyticsController();

  private:
    void OnPopupOpened();
    void OnTeamCreated();
    void OnTeamJoined();
    void OnJoinRequested();
    void OnJoinRequestAccepted();
    void OnJoinRequestRejected();
    void OnPlayerKicked();
    void OnLivesRequested();
    void OnDonationRequested();
    void OnReportRequested();

    // These members are initialized before the body of the constructor runs, so listening has
    // begun by the time it sends its own facts. Measuring another event takes a handler and one
    // more member here. Both must fit together, as the event type stands only in the member.
    Hears<OnClanMainPopupOpenedEvent> popupOpened{*this, &This::OnPopupOpened};
    Hears<OnTeamCreatedEvent> teamCreated{*this, &This::OnTeamCreated};
    Hears<OnTeamInstantlyJoinedEvent> teamJoined{*this, &This::OnTeamJoined};
    Hears<OnTeamJoinRequestSentEvent> joinRequested{*this, &This::OnJoinRequested};
    Hears<JoinRequestAcceptedEvent> joinRequestAccepted{*this, &This::OnJoinRequestAccepted};
    Hears<JoinRequestRejectedEvent> joinRequestRejected{*this, &This::OnJoinRequestRejected};
    Hears<OnLeaderKickedATeamPlayer> playerKicked{*this, &This::OnPlayerKicked};
    Hears<OnLifeRequested> livesRequested{*this, &This::OnLivesRequested};
    Hears<OnLifeDonationRequested> donationRequested{*this, &This::OnDonationRequested};
    Hears<OnChatMessageReportRequested> reportRequested{*this, &This::OnReportRequested};
};

}  // namespace Clan
