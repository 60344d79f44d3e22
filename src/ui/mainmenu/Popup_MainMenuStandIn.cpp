#include "ui/mainmenu/Popup_MainMenuStandIn.h"

#include "board/engine/Events.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "ui/level/LevelInfoOpener.h"

const Named<Popup_MainMenuStandIn, GameState> named("Popup_MainMenuStandIn");

void Popup_MainMenuStandIn::Setup() {
    ServiceLocator::Find<EventManager>().Propagate(MainMenuOpenEvent(), this);
    OnPlayClick();
}

void Popup_MainMenuStandIn::OnPlayClick() {
    LevelInfoOpener::TryToOpenLevelInfo({*this, &Popup_MainMenuStandIn::UpdateGui});
}

void Popup_MainMenuStandIn::UpdateGui() {
    for (HudType type : {HudType::Coin, HudType::Star}) hudPresentationController->UpdateHud(type);
}

void Popup_MainMenuStandIn::Describe(Fields& field) {
    GameState::Describe(field);
    field("hudPresentationController", hudPresentationController);
    field.Call("OnPlayClick", &Popup_MainMenuStandIn::OnPlayClick);
}
