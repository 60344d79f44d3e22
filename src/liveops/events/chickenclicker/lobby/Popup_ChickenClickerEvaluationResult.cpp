/*
 * Shows a number of eggs with a plus sign and grouped digits, and leaves handing them over to the
 * delegate that runs on closing.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerEvaluationResult.h"

#include "kit/Numbers.h"
#include "kit/ValueType.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerEvaluationResult, GameState> named("Popup_ChickenClickerEvaluationResult");

void Popup_ChickenClickerEvaluationResult::Setup(std::int64_t eggsCount, const Delegate<>& onClose) {
    eggs->SetText("+" + GroupedText(eggsCount));
    // Added to the event, so other close handlers stay.
    OnCloseEvent.Add(onClose);
}

void Popup_ChickenClickerEvaluationResult::Describe(Fields& field) {
    GameState::Describe(field);
    field("eggs", eggs);
}

}  // namespace ChickenClicker
