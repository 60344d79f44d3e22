#pragma once

#include "economy/SelectableReward.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EverPaid.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/LevelFate.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace JourneyOffer {

class Popup_JourneyOffer;

struct JourneyOfferRewardBundleSteps {
    SelectableReward rewardBundle;  // only its count, in coins
    int winCount = 0;

    void Describe(Fields& field);
};

struct JourneyOfferEventPackage : HardCurrencyPackage {
    void Apply() override {}  // the coins are counted when it is bought
};

// What is sold to one player.
struct JourneyOfferRewardDefinition {
    const JourneyOfferEventPackage& package;
    const std::vector<JourneyOfferRewardBundleSteps>& steps;
};

struct JourneyOfferEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;
    JourneyOfferRewardDefinition DefinitionFor(bool isConvertedPlayer) const;

    JourneyOfferEventPackage journeyOfferConvertedSku;
    JourneyOfferEventPackage journeyOfferNotConvertedSku;
    std::vector<JourneyOfferRewardBundleSteps> journeyOfferRewardBundleConvertedSteps;
    std::vector<JourneyOfferRewardBundleSteps> journeyOfferRewardBundleNotConvertedSteps;
    int shownCountPerDay = 0;
};

// What is stored of an offer.
struct JourneyOfferProfiler {
    explicit JourneyOfferProfiler(const JourneyOfferEventMetaData& data) : key("JourneyOffer_" + data.GetId()) {}

    const std::string key;
    const PersistentInt wins{key + "_Win_GamePlay_Count"};
    const PersistentInt shownWins{key + "_JourneyOffer_Win_Shown_Count"};
    const PersistentBool isBought{key + "_JourneyOffer_IsBought"};
};

// A package for money whose coins grow with the levels that the player wins. Who has bought it is done with it.
class JourneyOfferEventController : public Living {
    using Offer = JourneyOfferEventController;

  public:
    explicit JourneyOfferEventController(const JourneyOfferEventMetaData& data);
    static Standing StandingOf(const JourneyOfferEventMetaData& data);

    int ReachedCoins() const;
    bool CanBuy() const { return ReachedCoins() > 0 && !stored.isBought.Get() && !data.IsOver(); }
    void Buy(Delegate<> onShown);

  private:
    void CountWin() { stored.wins.Set(stored.wins.Get() + 1); }
    bool HasNews() const { return stored.wins.Get() != stored.shownWins.Get(); }
    void Open() { Show({}); }
    void Show(MenuTurn turn);

    const JourneyOfferEventMetaData& data;
    const JourneyOfferProfiler stored{data};
    const EverPaid isConverted{stored.key + "_JourneyOffer_Is_Converted_User",
                               stored.key + "_JourneyOffer_Is_Initialized"};
    const JourneyOfferRewardDefinition offer{data.DefinitionFor(bool(isConverted))};

    LevelFate level{{.won = {*this, &Offer::CountWin}}};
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
