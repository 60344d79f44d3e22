#include "ui/CounterUI.h"

#include <fmt/format.h>

#include "analytics/PlayerFigures.h"
#include "kit/ValueType.h"

void CounterUI::Setup(std::function<int()> value) {
    valueFunction = std::move(value);
    SetDelta(0);
}

void CounterUI::SetDelta(int amount) {
    deltaAmount = amount;
    UpdateAmount();
}

void CounterUI::UpdateAmount() {
    if (!valueFunction) return;
    amountText->SetText(fmt::format("{}", valueFunction() + deltaAmount));
    OnAmountUpdated();
}

void CounterUI::Describe(Fields& field) {
    Base::Describe(field);
    field("amountText", amountText);
}

void CommonGUIController::Start() {
    coinCounter->Setup([] { return ServiceLocator::Find<PlayerFigures>().CoinCount(); });
    starCounter->Setup([] { return ServiceLocator::Find<PlayerFigures>().StarCount(); });
}

void CommonGUIController::UpdateGUI() {
    coinCounter->UpdateAmount();
    starCounter->UpdateAmount();
}

void CommonGUIController::Describe(Fields& field) {
    Base::Describe(field);
    field("coinCounter", coinCounter);
    field("starCounter", starCounter);
}

void TimedCounterUI::Setup(std::function<int()> value, std::function<int()> remainingSeconds,
                           std::function<bool()> isTimerActive) {
    remainingTimeFunction = std::move(remainingSeconds);
    isTimerActiveFunction = std::move(isTimerActive);
    CounterUI::Setup(std::move(value));
}

void TimedCounterUI::OnAmountUpdated() { SetShouldDisplayTimer(isTimerActiveFunction()); }

void TimedCounterUI::SetShouldDisplayTimer(bool value) {
    shoudDisplayTimer = value;
    (value ? onTimerActivated : onTimerDeactivated)();
}

void TimedCounterUI::Update() {
    if (!shoudDisplayTimer) return;
    if (!isTimerActiveFunction()) SetShouldDisplayTimer(false);
    const int seconds = remainingTimeFunction();
    timerText->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

void TimedCounterUI::Describe(Fields& field) {
    CounterUI::Describe(field);
    field("timerText", timerText);
    field("onTimerActivated", onTimerActivated);
    field("onTimerDeactivated", onTimerDeactivated);
}
