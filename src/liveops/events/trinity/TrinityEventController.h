#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/trinity/TrinityEventProfiler.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace Trinity {

// Three packages are bought in turn, and each brings a story on the map. A player who has all three gets a last one for
// free, which restores something in the town.
//
// The popup closes for each story, and comes back after it. If something interrupts this, it goes on when the player
// next opens the event. For that, the event may go on after its time is over.
class TrinityEventController : public Living {
    using Event = TrinityEventController;

  public:
    using Package = std::shared_ptr<TrinityEventPackage>;
    static constexpr int LastStep = 3;

    explicit TrinityEventController(const TrinityEventMetaData& data);
    static Standing StandingOf(const TrinityEventMetaData& data);

    const TrinityEventMetaData& Data() const { return data; }
    const TrinityEventMetaData::Steps& Steps() const { return steps; }
    const std::vector<Package>& Packages() const { return packages.Get(); }
    int BoughtSteps() const { return stored.boughtSteps.Get(); }  // so the next one has this index

    bool CanBuy(const Package& package) const;
    void Buy(const Package& package);
    void PreviewMapItem(const Reward& reward);

  private:
    const TrinityEventMetaData::Steps& ChooseSteps() const;
    bool IsOwed() const { return StandingOf(data) == Standing::Owed; }
    Fact FactOf(std::string_view what) const;

    void OnButtonClick();
    void PlayIntro(MenuTurn turn);
    void TryOpenPopup(MenuTurn turn);
    void OpenPopup(MenuTurn turn, Delegate<> onOpened);
    void ShowTutorial();
    void PlayStoryIfDue();
    void PlayNextStory(MenuTurn turn);
    void OnStoryPlayed(MenuTurn turn);
    void ClaimLastStep() { Buy(Packages().at(LastStep)); }

    const TrinityEventMetaData& data;
    const TrinityEventProfiler stored{data};
    const TrinityEventMetaData::Steps& steps;  // for the player's group
    const PackagesOnSale<TrinityEventPackage> packages;
    ExternalTutorialManager tutorial;

    EventButton button{MainMenuButtonsSettings::Trinity,
                       "liveops/trinity/MainMenuButton",
                       data,
                       {*this, &Event::OnButtonClick},
                       {*this, &Event::IsOwed}};
    Intro intro{MainMenuTasksPriorities::TrinityEventIntroTask,
                Often::Once(stored.key + "_Is_Intro_Shown"),
                {*this, &Event::PlayIntro}};
};

}  // namespace Trinity
