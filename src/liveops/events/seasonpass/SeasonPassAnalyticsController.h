#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "foundation/base/Hears.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"

namespace SeasonPass {

class SeasonPassEventController;

// --- What those who measure the game hear. They tell the events apart by their classes and read their fields.

struct AnalyticsData_SeasonPass : AnalyticsDataBase {
    const SeasonPassType Type;

  protected:
    AnalyticsData_SeasonPass(SeasonPassType type, const std::string& what) : Type(type) {
        AddDesignEvent((type == SeasonPassType::Mini ? "MiniSeasonPass:" : "SeasonPass:") + what);
    }
};
struct AnalyticsData_SeasonPassEventActivation : AnalyticsData_SeasonPass {
    explicit AnalyticsData_SeasonPassEventActivation(SeasonPassType type)
        : AnalyticsData_SeasonPass(type, "EventActivation") {}
};
struct AnalyticsData_SeasonPassTicketPurchase : AnalyticsData_SeasonPass {
    AnalyticsData_SeasonPassTicketPurchase(SeasonPassType type, std::string from, const ::Type& ticket)
        : AnalyticsData_SeasonPass(type, "TicketPurchase:" + from + ":Type_" + std::string(ticket.ShortName())),
          GameStateNameBeforeGoldenPurchase(std::move(from)),
          TicketType(ticket) {}

    const std::string GameStateNameBeforeGoldenPurchase;
    const ::Type& TicketType;  // the package's class
};
struct AnalyticsData_SeasonPassSpecialOfferPurchase : AnalyticsData_SeasonPass {
    AnalyticsData_SeasonPassSpecialOfferPurchase(SeasonPassType type, int package, int offer, int cycle)
        : AnalyticsData_SeasonPass(type, "SpecialOffer:Package_" + std::to_string(package) + ":Offer_" +
                                             std::to_string(offer) + ":Cycle_" + std::to_string(cycle)),
          PackageIndex(package),
          OfferIndex(offer),
          CycleIndex(cycle) {}

    const int PackageIndex;
    const int OfferIndex;
    const int CycleIndex;
};
struct AnalyticsData_SeasonPassStepClaimableness : AnalyticsData_SeasonPass {
    AnalyticsData_SeasonPassStepClaimableness(SeasonPassType type, int step)
        : AnalyticsData_SeasonPass(type, "StepClaimableness:" + std::to_string(step)), ClaimablenessedStepIndex(step) {}

    const int ClaimablenessedStepIndex;
};
struct AnalyticsData_SeasonPassMapItemCollected : AnalyticsData_SeasonPass {
    AnalyticsData_SeasonPassMapItemCollected(SeasonPassType type, std::string map, int item, int state)
        : AnalyticsData_SeasonPass(
              type, "MapItemCollected:" + map + "_Item-" + std::to_string(item) + ":State_" + std::to_string(state)),
          MapId(std::move(map)),
          ItemId(item),
          StateIndex(state) {}

    const std::string MapId;
    const int ItemId;
    const int StateIndex;
};
struct AnalyticsData_SeasonPassStepScenarioPlayed : AnalyticsData_SeasonPass {
    AnalyticsData_SeasonPassStepScenarioPlayed(SeasonPassType type, int scenario)
        : AnalyticsData_SeasonPass(type, "ScenarioPlayed:" + std::to_string(scenario) + "_Index"),
          ScenarioIndex(scenario) {}

    const int ScenarioIndex;
};

// Tells them.
class SeasonPassAnalyticsController : public Living {
    using Analytics = SeasonPassAnalyticsController;

  public:
    explicit SeasonPassAnalyticsController(SeasonPassEventController& season);

  private:
    void OnBannerClicked(const OnSeasonPassGoldenTicketBannerClickEvent& clicked) { from = clicked.OwnerGameStateName; }
    void OnLobbyOpened() { from = "Lobby"; }
    void OnOfferOpened() { from = "Popup_GoldenTicketOffer"; }
    void OnTicketPurchased(const SeasonPassGoldenTicketPurchasedEvent& purchased);
    void OnOfferPurchased(const SeasonPassSpecialOfferPurchasedEvent& purchased);
    void OnRewardClaimed(const SeasonPassRewardClaimedEvent& claimed);
    void OnStepsUpdated();
    void OnScenarioPlayed(const SeasonPassStepScenarioPlayedEvent& played);

    SeasonPassEventController& season;
    const SeasonPassType type;
    std::string from = "EMPTY";  // where the player was last led to the golden ticket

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
