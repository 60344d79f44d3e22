#include "ui/popups/Popup_InfiniteLife.h"

#include "economy/LifeManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Utilities.h"

const Named<Popup_InfiniteLife, GameState> named("Zoror3.Popup_InfiniteLife");

void Popup_InfiniteLife::Setup(Delegate<> newOnCloseCallback) {
    onCloseCallback = std::move(newOnCloseCallback);
    StartRoutine(ShowTime());
}

Routine Popup_InfiniteLife::ShowTime() {
    co_await NextFrame();
    while (true) {
        const int remaining = ServiceLocator::Find<LifeManager>().GetInInfiniteLifeRemainingTime();
        timerText->SetText(Quorvix::Utilities::GetFormatedTime(remaining));
        if (remaining < 1) Back();
        co_await Seconds(1);
    }
}

void Popup_InfiniteLife::Back() {
    GameState::Back();
    onCloseCallback();
}

void Popup_InfiniteLife::Describe(Fields& field) {
    GameState::Describe(field);
    field("timerText", timerText);
}
