/*
 * Puts the description into the intro popup and keeps the delegate that a tap on play will run.
 */
#include "liveops/events/neighborhood/Popup_NeighborhoodIntro.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace Neighborhood {

const Named<Popup_NeighborhoodIntro, GameState> named("Popup_NeighborhoodIntro");

void Popup_NeighborhoodIntro::Setup(const LanguageBasedString& description, Delegate<> newOnPlay) {
    // The value is read once, here, and the popup keeps no reference to `description`.
    descriptionText->SetText(description.GetValue());
    onPlay = std::move(newOnPlay);
}

void Popup_NeighborhoodIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("descriptionText", descriptionText);
    field.Call("OnPlayClick", &Popup_NeighborhoodIntro::OnPlayClick);
}

}  // namespace Neighborhood
