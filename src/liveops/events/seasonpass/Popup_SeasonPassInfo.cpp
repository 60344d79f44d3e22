/*
 * Shows the link button only if Setup is told that there is a link, and keeps the callback that
 * OnLinkClick, bound by name in Describe, runs on a click.
 */
#include "liveops/events/seasonpass/Popup_SeasonPassInfo.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace SeasonPass {

const Named<Popup_SeasonPassInfo, GameState> named("Popup_SeasonPassInfo");

void Popup_SeasonPassInfo::Setup(bool hasLink, Delegate<> newOnOpenSocial) {
    linkButton->SetActive(hasLink);
    onOpenSocial = std::move(newOnOpenSocial);
}

void Popup_SeasonPassInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("linkButton", linkButton);
    field.Call("OnLinkClick", &Popup_SeasonPassInfo::OnLinkClick);
}

}  // namespace SeasonPass
