/*
 * Opens the main popup through the controller and closes itself; Setup has to hand over that
 * controller before Play runs.
 */
#include "liveops/events/joker/Popup_JokerIntro.h"

#include "kit/ValueType.h"
#include "liveops/events/joker/JokerEventController.h"

namespace Joker {

const Named<Popup_JokerIntro, GameState> named("Popup_JokerIntro");

void Popup_JokerIntro::Play() {
    joker->OpenMainPopup();
    Close();
}

void Popup_JokerIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field.Call("Play", &Popup_JokerIntro::Play);
}

}  // namespace Joker
