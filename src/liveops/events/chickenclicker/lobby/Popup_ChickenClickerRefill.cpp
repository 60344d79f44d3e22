#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerRefill.h"

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerRefill, GameState> named("Popup_ChickenClickerRefill");

void Popup_ChickenClickerRefill::Setup(ChickenClickerEventController& newFarm) {
    farm = newFarm;
    Show();
}

void Popup_ChickenClickerRefill::Update() {
    const ChickenClickerMainHandler& main = farm->Main();
    if (main.GetDisplayRefillTime() < 0 || main.Stored().energy.Get() > 0) return Close();
    Show();
}

void Popup_ChickenClickerRefill::Show() {
    timeText->SetText(ClockText(std::chrono::seconds(farm->Main().GetDisplayRefillTime())));
    priceText->SetText(std::to_string(farm->Main().GetRefillPrice()));
}

void Popup_ChickenClickerRefill::OnPurchaseClick() {
    ChickenClickerMainHandler& main = farm->Main();
    const bool isTooExpensive = !main.HaveEnoughWheat(main.GetRefillPrice());
    Close();
    if (isTooExpensive) return farm->Shop().OpenNotEnoughWheats();
    main.Refill();
}

void Popup_ChickenClickerRefill::Describe(Fields& field) {
    GameState::Describe(field);
    field("timeText", timeText);
    field("priceText", priceText);
    field.Call("OnPurchaseClick", &Popup_ChickenClickerRefill::OnPurchaseClick);
}

}  // namespace ChickenClicker
