#include "ui/CounterUI.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/PlayerFigures.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<CounterUI, Base> namedCounterUI("Zoror3.Presentation.CounterUI");
const Named<CommonGUIController, Base> namedCommonGUIController("Zoror3.Presentation.CommonGUIController");
const Named<TimedCounterUI, CounterUI> namedTimedCounterUI("Zoror3.Presentation.TimedCounterUI");

void CounterUI::Setup(Question<int> newValue) {
    value = std::move(newValue);
    SetDelta(0);
}

void CounterUI::SetDelta(int amount) {
    deltaAmount = std::min(amount, 0);
    UpdateAmount();
}

void CounterUI::UpdateAmount() {
    if (!value) return;
    amountText->SetText(fmt::format("{}", value() + deltaAmount));
    OnAmountUpdated();
}

void CounterUI::Describe(Fields& field) {
    Base::Describe(field);
    field("amountText", amountText);
}

void CommonGUIController::Start() {
    const auto& player = ServiceLocator::Find<PlayerFigures>();
    coinCounter->Setup({player, &PlayerFigures::CoinCount});
    starCounter->Setup({player, &PlayerFigures::StarCount});
}

void CommonGUIController::UpdateGUI() {
    coinCounter->UpdateAmount();
    starCounter->UpdateAmount();
}

void CommonGUIController::Describe(Fields& field) {
    Base::Describe(field);
    field("coinCounter", coinCounter);
    field("starCounter", starCounter);
    field.Call("UpdateGUI", &CommonGUIController::UpdateGUI);
}

void TimedCounterUI::Setup(Question<int> newValue, Question<int> newRemainingSeconds, Question<bool> newIsTimerActive) {
    remainingSeconds = std::move(newRemainingSeconds);
    isTimerActive = std::move(newIsTimerActive);
    CounterUI::Setup(std::move(newValue));
}

void TimedCounterUI::OnAmountUpdated() { SetShouldDisplayTimer(isTimerActive()); }

void TimedCounterUI::SetShouldDisplayTimer(bool value) {
    shoudDisplayTimer = value;
    (value ? onTimerActivated : onTimerDeactivated)();
}

void TimedCounterUI::Update() {
    if (!shoudDisplayTimer) return;
    if (!isTimerActive()) SetShouldDisplayTimer(false);
    const int seconds = remainingSeconds();
    timerText->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

void TimedCounterUI::Describe(Fields& field) {
    CounterUI::Describe(field);
    field("timerText", timerText);
    field("onTimerActivated", onTimerActivated);
    field("onTimerDeactivated", onTimerDeactivated);
}
