/*
 * Listens to the season's events and reports them. Each Hears member ties one event type to one
 * private handler, so nothing has to call the handlers directly. Three of the handlers send
 * nothing and only update ticketSource, which OnTicketPurchased reads later.
 */
#pragma once

#include "foundation/base/Hears.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"

namespace SeasonPass {

// Sends analytics events about what players do with the season.
class SeasonPassAnalyticsController : public Living {
    using Analytics = SeasonPassAnalyticsController;

  public:
    SeasonPassAnalyticsController(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored,
                                  const SeasonPassStepHandler& steps);

  private:
    // Adds the prefix for the season's type, mini or normal, so callers pass only the rest of the
    // name.
    void Report(const std::string& eventName) const;
    void OnBannerClicked(const OnSeasonPassGoldenTicketBannerClickEvent& clicked) {
        ticketSource = clicked.OwnerGameStateName;
    }
    void OnLobbyOpened() { ticketSource = "Lobby"; }
    void OnOfferOpened() { ticketSource = "Popup_GoldenTicketOffer"; }
    void OnTicketPurchased(const SeasonPassGoldenTicketPurchasedEvent& purchased);
    void OnOfferPurchased(const SeasonPassSpecialOfferPurchasedEvent& purchased);
    void OnRewardClaimed(const SeasonPassRewardClaimedEvent& claimed);
    void OnStepsUpdated();
    void OnScenarioPlayed(const SeasonPassStepScenarioPlayedEvent& played);

    // These are references, not copies, so their owner must keep all three alive longer than this
    // object.
    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    const SeasonPassStepHandler& steps;
    // The latest event wins: a banner click followed by the lobby opening gives "Lobby". It is not
    // stored, so a new object starts with "EMPTY" again.
    std::string ticketSource = "EMPTY";  // what last led the player to the golden ticket

    // The subscriptions come after the data that the handlers use. Members are built in this order
    // and destroyed in reverse, so that data exists for as long as they do.
    Hears<OnSeasonPassGoldenTicketBannerClickEvent> bannerClicked{*this, &Analytics::OnBannerClicked};
    Hears<OnSeasonPassLobbyOpenedEvent> lobbyOpened{*this, &Analytics::OnLobbyOpened};
    Hears<OnSeasonPassGoldenTicketPurchasingOfferOpenedEvent> offerOpened{*this, &Analytics::OnOfferOpened};
    Hears<SeasonPassGoldenTicketPurchasedEvent> ticketPurchased{*this, &Analytics::OnTicketPurchased};
    Hears<SeasonPassSpecialOfferPurchasedEvent> offerPurchased{*this, &Analytics::OnOfferPurchased};
    Hears<SeasonPassRewardClaimedEvent> rewardClaimed{*this, &Analytics::OnRewardClaimed};
    Hears<OnSeasonPassStepsUpdatedEvent> stepsUpdated{*this, &Analytics::OnStepsUpdated};
    Hears<SeasonPassStepScenarioPlayedEvent> scenarioPlayed{*this, &Analytics::OnScenarioPlayed};
};

}  // namespace SeasonPass
