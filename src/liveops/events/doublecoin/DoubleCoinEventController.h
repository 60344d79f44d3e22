#pragma once

#include <optional>

#include "economy/view/Purchase.h"
#include "economy/view/shop/Popup_Shop.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/doublecoin/DoubleCoinProfiler.h"
#include "ui/menu/MainMenuTasksPriorities.h"

class Popup_ClaimReward;

namespace DoubleCoin {

// In this event, the next few purchases in the main shop bring several times their coins.
class DoubleCoinEventController : public Living {
    using Event = DoubleCoinEventController;

  public:
    explicit DoubleCoinEventController(const DoubleCoinEventMetaData& data);
    static Standing StandingOf(const DoubleCoinEventMetaData& data);

    const DoubleCoinEventMetaData& Data() const { return data; }
    int Multiplier() const { return settings.multiplier; }
    int LeftUsage() const { return stored.leftUsage.Get(); }

    // Whether purchases bring more coins at all, and whether this one does.
    bool CanApply() const { return LeftUsage() > 0 && !data.IsOver(); }
    bool CountsFor(const HardCurrencyPackage& package) const;

  private:
    const DoubleCoinSettings& ChooseSettings() const;

    void OnOrder(const ShopOrderEvent& event);
    void OnBought();
    void OnShopOpened(const ShopPopupSetupEvent& event);

    void UpdateButton();
    void OpenFromMenu() { ShowIntro({}); }
    void OpenFromShop();
    void ShowIntro(MenuTurn turn);
    bool IsEndDue() const;
    void ShowEnd(MenuTurn turn);
    void ShowEndAfterRewards() { ShowEnd({}); }

    const DoubleCoinEventMetaData& data;
    const DoubleCoinProfiler stored{data};
    const DoubleCoinSettings& settings{ChooseSettings()};
    std::shared_ptr<HardCurrencyPackage> ordered;  // the last package that was to bring more
    Ref<Popup_ClaimReward> lastRewards;            // once it closes, the player is told that there are no more

    std::optional<EventButton> button;  // while there are purchases left
    Intro intro{
        MainMenuTasksPriorities::DoubleCoinIntroTask, Often::Once(stored.introShownKey), {*this, &Event::ShowIntro}};
    MenuTask end{MainMenuTasksPriorities::DoubleCoinIntroTask, {*this, &Event::IsEndDue}, {*this, &Event::ShowEnd}};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &Event::UpdateButton};
    Hears<ShopOrderEvent> ordering{*this, &Event::OnOrder};
    Hears<ShopPopupSetupEvent> shopOpened{*this, &Event::OnShopOpened};
    Connection bought;
};

}  // namespace DoubleCoin
