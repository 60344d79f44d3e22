#pragma once

#include "liveops/events/booklet/BookletEventController.h"
#include "liveops/events/booklet/BookletIntro.h"
#include "liveops/events/booklet/BookletProfilers.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/PackageOnSale.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Booklet {

// A newspaper whose first page is free. All others are bought together, for money.
class NewspaperEventController : public BookletEventController {
    using Newspaper = NewspaperEventController;

  public:
    explicit NewspaperEventController(const NewspaperEventMetaData& data);
    static Standing StandingOf(const NewspaperEventMetaData& data);

    int Page() const;  // the one that the player is reading
    bool CanTurnTo(int page) const;
    void TurnTo(int page);
    void ReportPageShown() const { ReportStepShown(Page()); }

    const NewspaperShopPackage& Package() const { return *package; }
    bool IsBought() const { return stored.isBought.Get(); }
    bool CanBuy() const { return !IsBought() && StaysForSale(Data(), stored.inPayment, *package); }
    void Buy();

    // For developers: acts as if it had been paid for.
    void Debug_BuyNewsPaper();

  private:
    static bool IsUnread(const BookletEventMetaData& data);  // bought, but not yet read to its end
    bool HasNews() const { return IsUnread(Data()); }
    void Open(MenuTurn turn);

    const NewspaperProfiler stored;
    const PackageOnSale<NewspaperShopPackage> package;
    BookletIntro intro{Data(),
                       {.priority = MainMenuTasksPriorities::NewspaperIntroTask,
                        .shownKey = stored.key + "_Is_Intro_Shown",
                        .look = "liveops/newspaper/Popup_BookletIntro",
                        .openBook = {*this, &Newspaper::Open}}};
    EventButton button{MainMenuButtonsSettings::Booklet,
                       "liveops/newspaper/MainMenuButton",
                       Data(),
                       {intro, &BookletIntro::Enter},
                       {*this, &Newspaper::HasNews}};
};

}  // namespace Booklet
