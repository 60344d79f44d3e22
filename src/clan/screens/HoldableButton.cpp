/*
 * Calls its reaction at once when pressed, then about every 0.15 seconds until the button is
 * released or stops being interactable.
 */
#include "clan/screens/HoldableButton.h"

#include "kit/ValueType.h"

namespace Clan {

const Named<HoldableButton, Control> named("HoldableButton");

void HoldableButton::OnPress(const PointerEvent& event) {
    Control::OnPress(event);
    // A release and new press within one wait would otherwise leave the old loop running beside
    // the new one.
    repeating.Stop();
    repeating = StartRoutine(Repeat());
}

Routine HoldableButton::Repeat() {
    constexpr float DELAY_FOR_COUNTING_NEW_PRESS = 0.15f;  // seconds
    while (IsPressed() && IsInteractable()) {
        held();
        co_await Seconds(DELAY_FOR_COUNTING_NEW_PRESS);
    }
}

void HoldableButton::Describe(Fields& field) {
    Control::Describe(field);
    field("held", held);
}

}  // namespace Clan
