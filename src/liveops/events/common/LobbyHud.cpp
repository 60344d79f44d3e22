#include "liveops/events/common/LobbyHud.h"

#include "economy/GameProfiler.h"
#include "economy/view/Popup_Life.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/ValueType.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/popups/Popup_InfiniteLife.h"

const Named<LobbyHud, Base> named("LobbyHud");

bool LobbyHud::HasLife() const { return Profile().LifeCount() > 0; }

void LobbyHud::OnCoinClick() {
    ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop(shopPage, {*this, &LobbyHud::ShowAmounts});
}

void LobbyHud::OnLifeClick() {
    if (ServiceLocator::Find<LifeManager>().IsInInfiniteLife())
        GameManager::Instance()->OpenPopup<Popup_InfiniteLife>(Delegate<>());
    else
        GameManager::Instance()->OpenPopup<Popup_Life>(Delegate<>(*this, &LobbyHud::ShowAmounts));
}

void LobbyHud::ShowAmounts() {
    for (const HudType type : {HudType::Coin, HudType::Life})
        GetNode().Get<HudPresentationController>()->UpdateHud(type);
}

void LobbyHud::Describe(Fields& field) {
    Base::Describe(field);
    field("shopPage", shopPage);
    field.Call("OnCoinClick", &LobbyHud::OnCoinClick);
    field.Call("OnLifeClick", &LobbyHud::OnLifeClick);
}
