/*
 * Shows the configured coin reward for joining a team and, when the player confirms, closes the
 * popup before raising OnClanIntroConfirmed, so what follows is up to the listeners of that event.
 */
#include "clan/screens/Popup_ClanIntro.h"

#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<Popup_ClanIntro, ClanPopup> named("Popup_ClanIntro");

void Popup_ClanIntro::OnCreated() {
    coinRewardText->SetText(std::to_string(ClanServerConfig::Current().teamJoiningCoinRewardAmount));
}

void Popup_ClanIntro::OnConfirmClick() {
    Close();
    Events().Propagate(OnClanIntroConfirmed());
}

void Popup_ClanIntro::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("coinRewardText", coinRewardText);
    field.Call("OnConfirmClick", &Popup_ClanIntro::OnConfirmClick);
}

}  // namespace Clan
