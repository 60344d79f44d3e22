/*
 * Offers a refill of energy and keeps its countdown and price up to date on each Update. It closes
 * by itself once there is energy again or the refill time is negative. A click closes it too, and
 * then either refills or opens the notice about missing wheat.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerRefill.h"

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerRefill, GameState> named("Popup_ChickenClickerRefill");

void Popup_ChickenClickerRefill::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    Show();
}

void Popup_ChickenClickerRefill::Update() {
    const ChickenClickerMainHandler& main = event->Main();
    // Checked before Show, so that a negative time does not reach the clock text. Zero is still
    // shown.
    if (main.GetDisplayRefillTime() < 0 || main.Stored().energy.Get() > 0) return Close();
    Show();
}

void Popup_ChickenClickerRefill::Show() {
    timeText->SetText(ClockText(std::chrono::seconds(event->Main().GetDisplayRefillTime())));
    priceText->SetText(std::to_string(event->Main().GetRefillPrice()));
}

void Popup_ChickenClickerRefill::OnPurchaseClick() {
    ChickenClickerMainHandler& main = event->Main();
    const bool isTooExpensive = !main.HaveEnoughWheat(main.GetRefillPrice());
    Close();
    if (isTooExpensive) return event->Shop().OpenNotEnoughWheats();
    main.Refill();
}

void Popup_ChickenClickerRefill::Describe(Fields& field) {
    GameState::Describe(field);
    field("timeText", timeText);
    field("priceText", priceText);
    field.Call("OnPurchaseClick", &Popup_ChickenClickerRefill::OnPurchaseClick);
}

}  // namespace ChickenClicker
