/*
 * Puts the title from the event's data into the popup that tells of the race's end; Setup() reads
 * the race once and keeps no reference to it.
 */
#include "liveops/events/racing/Popup_RacingFinishEvent.h"

#include "kit/ValueType.h"
#include "liveops/events/racing/RacingEventController.h"

namespace Racing {

const Named<Popup_RacingFinishEvent, GameState> named("Popup_RacingFinishEvent");

void Popup_RacingFinishEvent::Setup(const RacingEventController& race) {
    titleTextAdapter->SetText(race.data.racingTitle.GetValue());
}

void Popup_RacingFinishEvent::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleTextAdapter", titleTextAdapter);
}

}  // namespace Racing
