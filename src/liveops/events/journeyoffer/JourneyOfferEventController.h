#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EverPaid.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/journeyoffer/JourneyOfferProfiler.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace JourneyOffer {

// A package for money. Its coins grow with the levels that the player wins. He can buy it once.
class JourneyOfferEventController : public Living {
    using Offer = JourneyOfferEventController;

  public:
    explicit JourneyOfferEventController(const JourneyOfferEventMetaData& data);
    static Standing StandingOf(const JourneyOfferEventMetaData& data);

    const JourneyOfferEventMetaData& Data() const { return data; }
    const JourneyOfferProfiler& Stored() const { return stored; }
    const std::vector<JourneyOfferRewardBundleSteps>& Steps() const { return offer.steps; }
    const JourneyOfferEventPackage& Package() const { return *package; }

    int ReachedSteps() const;
    int CoinsOf(int steps) const;  // of the first `steps` steps
    bool RefillsLives() const;

    bool CanBuy() const;
    void Buy();

    // For developers: acts as if it had been paid for.
    void Debug_BuyJourneyOffer();

  private:
    void OnLevelEnded(const LevelEndedEvent& ended);
    bool HasNews() const { return stored.wins.Get() != stored.shownWins.Get(); }
    void Open() { Show({}); }
    void Show(MenuTurn turn);
    std::vector<SelectableReward> Prizes() const;
    static Fact FactOf(bool hasEverPaid, const std::string& what);

    const JourneyOfferEventMetaData& data;
    const JourneyOfferProfiler stored{data};
    const EverPaid isConverted{stored.isConvertedKey, stored.key + "_JourneyOffer_Is_Initialized"};
    const JourneyOfferRewardDefinition offer{data.DefinitionFor(bool(isConverted))};
    const PackageOnSale<JourneyOfferEventPackage> package{"JourneyOffer_" + data.GetId(), offer.package};

    Hears<LevelEndedEvent> levelEnded{*this, &Offer::OnLevelEnded};
    EventButton button{MainMenuButtonsSettings::JourneyOffer,
                       "liveops/journeyoffer/MainMenuButton",
                       data,
                       {*this, &Offer::Open},
                       {*this, &Offer::HasNews}};
    Intro intro{MainMenuTasksPriorities::JourneyOfferIntroTask,
                Often::Daily(data.shownCountPerDay, stored.key + "_JourneyOffer_Intro_Shown_Count",
                             stored.key + "_JourneyOffer_Intro_Last_Intro_Shown_Day"),
                {*this, &Offer::Show}};
};

}  // namespace JourneyOffer
