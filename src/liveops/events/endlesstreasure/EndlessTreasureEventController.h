#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EverPaid.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/endlesstreasure/EndlessTreasureProfiler.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace EndlessTreasure {

// A chain of packages that are bought one after the other. After the last one, the chain starts again.
class EndlessTreasureEventController : public Living {
    using Event = EndlessTreasureEventController;

  public:
    using Package = std::shared_ptr<EndlessTreasureEventPackage>;

    explicit EndlessTreasureEventController(const EndlessTreasureEventMetaData& data);
    static Standing StandingOf(const EndlessTreasureEventMetaData& data);

    const EndlessTreasureEventMetaData& Data() const { return data; }
    int BoughtSteps() const { return stored.boughtSteps.Get(); }  // over all rounds, so the next one has this index
    const Package& PackageAt(int step) const { return chain.Get().at(step % chain.Get().size()); }

    // Whether it is the next in the chain. All others are locked.
    bool CanPurchase(const Package& package) const { return package == PackageAt(BoughtSteps()); }
    bool IsOnSale(int step) const;  // whether it can be bought when its turn comes
    void Buy(const Package& package);

    // For developers: acts as if it had been paid for.
    void Debug_BuyCurrentStep();

  private:
    StoredValue NextStep() const { return stored.boughtSteps.To(BoughtSteps() + 1); }
    Fact FactOf(std::string_view what) const;
    void Open() { Show({}); }
    void Show(MenuTurn turn);

    const EndlessTreasureEventMetaData& data;
    const EndlessTreasureProfiler stored{data};
    const EverPaid isConvertedUser{stored.isConvertedKey, stored.key + "_EndlessTreasure_Is_Initialized"};
    const PackagesOnSale<EndlessTreasureEventPackage> chain{"EndlessTreasure_" + data.GetId(),
                                                            data.ChainFor(bool(isConvertedUser))};

    EventButton button{MainMenuButtonsSettings::EndlessTreasure,
                       "liveops/endlesstreasure/MainMenuButton",
                       data,
                       {*this, &Event::Open}};
    Intro intro{MainMenuTasksPriorities::EndlessTreasureIntroTask,
                Often::Daily(data.introCountPerDay, stored.key + "_EndlessTreasure_Intro_Shown_Count",
                             stored.key + "_EndlessTreasure_Intro_Last_Intro_Shown_Day"),
                {*this, &Event::Show}};
};

}  // namespace EndlessTreasure
