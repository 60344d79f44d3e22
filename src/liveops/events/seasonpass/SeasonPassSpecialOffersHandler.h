#pragma once

#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/seasonpass/SeasonPassSpecialOffersProfiler.h"
#include "ui/menu/MenuTask.h"

namespace SeasonPass {

class SeasonPassEventController;

// A group of packages as it was on sale when it was shown, so that the player gets what he has seen.
struct SeasonPassSpecialOffer {
    int packageIndex = -1;  // of the group
    int cycleIndex = -1;
    std::vector<std::shared_ptr<SeasonPassSpecialOfferShopPackage>> packages;
    int firstOfferIndex = 0;  // of the first of these packages within the group
};

// Sells badges from time to time.
class SeasonPassSpecialOffersHandler : public Living {
  public:
    explicit SeasonPassSpecialOffersHandler(SeasonPassEventController& season);

    TimeSpan GetRemainedTime() const;
    void OpenPopup();
    bool AreBadgesWanted() const;                                  // whether there are still badges to earn
    SeasonPassSpecialOffer OfferOf(const std::string& sku) const;  // only this package, as if it were on sale now
    void PurchaseSpecialOffer(const SeasonPassSpecialOffer& shown, int offerIndex);
    void Celebrate(int badgesCount);
    bool IsInPayment() const;
    void RemoveMainMenuButton() { button.reset(); }

    void Debug_ForceShowSpecialOffer(int cycleIndex);

  private:
    bool IsOpen() const { return clock.IsCycleReached() && AreBadgesWanted(); }
    bool IsDue() const;
    void Update();
    void Show(MenuTurn turn);

    SeasonPassEventController& season;
    const SeasonPassSpecialOffersProfiler clock;
    SeasonPassSpecialOffer offer;
    std::optional<EventButton> button;  // while there is something to buy
    MenuTask task;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &SeasonPassSpecialOffersHandler::Update};
};

}  // namespace SeasonPass
