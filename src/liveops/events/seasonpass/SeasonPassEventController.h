#pragma once

#include "economy/RewardReceivers.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/seasonpass/SeasonPassAnalyticsController.h"
#include "liveops/events/seasonpass/SeasonPassBadgeEarningManager.h"
#include "liveops/events/seasonpass/SeasonPassBadgeHandler.h"
#include "liveops/events/seasonpass/SeasonPassCharacterSkinsHandler.h"
#include "liveops/events/seasonpass/SeasonPassExtraLifeHandler.h"
#include "liveops/events/seasonpass/SeasonPassFinishingController.h"
#include "liveops/events/seasonpass/SeasonPassGameplayHandler.h"
#include "liveops/events/seasonpass/SeasonPassGoldenTicketBanners.h"
#include "liveops/events/seasonpass/SeasonPassGoldenTicketHandler.h"
#include "liveops/events/seasonpass/SeasonPassGoldenTicketPurchasingOfferHandler.h"
#include "liveops/events/seasonpass/SeasonPassIntroHandler.h"
#include "liveops/events/seasonpass/SeasonPassLobbyHandler.h"
#include "liveops/events/seasonpass/SeasonPassOpenPayment.h"
#include "liveops/events/seasonpass/SeasonPassSpecialOffersHandler.h"
#include "liveops/events/seasonpass/SeasonPassStatisticsHandler.h"
#include "liveops/events/seasonpass/SeasonPassStepScenarioHandler.h"

namespace SeasonPass {

// A season. The player earns badges by winning levels, and passes the steps of a track with them. Each step has a
// reward for everybody and one for players with the golden ticket. The end of the season is shown once, and hands over
// all rewards that are left.
class SeasonPassEventController : public SeasonPassBadgeReceiver, public RunningSeasonPass {
  public:
    explicit SeasonPassEventController(const SeasonPassEventMetaData& data);
    static Standing StandingOf(const SeasonPassEventMetaData& data);

    // For other features, which get the running season from the live-ops manager
    void IncreaseBadgeCount(int amount) override { badges.IncreaseEarnedBadgesCount(amount); }
    void MarkGoldenTicketAsPurchased() { ticket.MarkGoldenTicketAsPurchased(); }
    bool IsGoldenTicketPurchased() const override { return stored.isGoldenTicketPurchased.Get(); }
    int PassedStepsCount() const override { return steps.GetLastPassedStepIndex() + 1; }
    bool IsMini() const override { return data.seasonPassType == SeasonPassType::Mini; }

    // The rules of the season. They know no screens.
    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler stored{data};
    SeasonPassStepHandler steps{data, stored};
    SeasonPassBadgeEarningManager badges{data, stored, steps};

    // What the season does in the game. Members that sell, end or show the season get the whole controller.
    SeasonPassLobbyHandler lobby{*this};
    SeasonPassIntroHandler intro{data, stored, lobby};
    SeasonPassSpecialOffersHandler specialOffers{*this};
    SeasonPassStepScenarioHandler scenarios{data, stored, steps};
    SeasonPassBadgeHandler badgeViews{data, badges, scenarios, lobby};
    SeasonPassGameplayHandler gameplay{data, stored};
    SeasonPassExtraLifeHandler extraLife{data.extraLife.targetLifeCapacity};
    SeasonPassGoldenTicketHandler ticket{*this};
    SeasonPassGoldenTicketBanners banners{*this};
    SeasonPassGoldenTicketPurchasingOfferHandler purchasingOffer{*this};
    SeasonPassStatisticsHandler statistics{data, stored};
    SeasonPassCharacterSkinsHandler clothes{data, steps};
    SeasonPassOpenPayment openTicket{*this, stored.ticketInPayment};
    SeasonPassOpenPayment openBadges{*this, stored.badgesInPayment};
    SeasonPassFinishingController finishing{*this};
    SeasonPassAnalyticsController analytics{data, stored, steps};
};

}  // namespace SeasonPass
