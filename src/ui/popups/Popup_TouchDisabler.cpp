#include "ui/popups/Popup_TouchDisabler.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Popup_TouchDisabler, GameState> namedTouchDisabler("Popup_TouchDisabler");
const Named<Popup_VideoBlackUnderlay, GameState> namedVideoBlackUnderlay("Popup_VideoBlackUnderlay");
const Named<Popup_Credits, GameState> namedCredits("Zoror3.Popup_Credits");
const Named<Popup_NeighborhoodChallengeNotAvailable, GameState> namedNeighborhoodChallengeNotAvailable(
    "Popup_NeighborhoodChallengeNotAvailable");

void Popup_VideoBlackUnderlay::Describe(Fields& field) {
    GameState::Describe(field);
    field("film", film);
}
