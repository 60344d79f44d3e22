#include "ui/level/Popup_EndGameActiveShareSegment.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

const Named<Popup_EndGameActiveShareSegment, GameState> named("Popup_EndGameActiveShareSegment");

void Popup_EndGameActiveShareSegment::Setup(int rewardCount, Delegate<> newOnShareButtonClick) {
    descriptionText->SetText(Localized(description, rewardCount));
    onShareButtonClick = std::move(newOnShareButtonClick);
}

void Popup_EndGameActiveShareSegment::Describe(Fields& field) {
    GameState::Describe(field);
    field("description", description);
    field("descriptionText", descriptionText);
    field.Call("OnShareClick", &Popup_EndGameActiveShareSegment::OnShareClick);
}
