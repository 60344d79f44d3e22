/*
 * Switches a button between ready, counting down and blocked. The state comes from two values, the
 * end time and the pending flag, and ShowState works out the whole look from them, so each change
 * to either ends in a call to it.
 */
#include "clan/screens/TimerButton.h"

#include "foundation/base/DeviceClock.h"
#include "foundation/base/ServiceLocator.h"
#include "foundation/platform/ButtonEx.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<TimerButton, Base> named("TimerButton");

void TimerButton::RefreshButton(DateTime newEndTime) {
    endTime = newEndTime;
    // A hidden button only gets its look here; OnEnabled starts the countdown once it is shown.
    if (IsActive())
        CountDown();
    else
        ShowState();
}

void TimerButton::GoToPendingMode() {
    isPending = true;
    ShowState();
}

void TimerButton::ExitPendingMode() {
    // This alone may not free the button: ShowState still blocks it while time remains.
    isPending = false;
    ShowState();
}

// The timer only runs while it is visible, so it is started again whenever the button is shown.
void TimerButton::CountDown() {
    ShowState();
    if (RemainingTime() <= TimeSpan()) return;
    // Set before the timer starts, so that the end of the countdown finds its handler and makes
    // the button usable again.
    remainedTimePresenter->OnTimerFinished = {*this, &TimerButton::ShowState};
    // The timer gets the method and not a value, so the time left can be worked out anew from the
    // clock.
    remainedTimePresenter->StartTimer({*this, &TimerButton::RemainingTime});
}

void TimerButton::ShowState() {
    const bool isWaiting = RemainingTime() > TimeSpan();
    label->SetActive(!isWaiting);
    remainedTimePresenter->SetVisible(isWaiting);
    // Pending blocks the button but leaves the label in place; only a running wait swaps the label
    // for the time.
    ButtonEx::SetInteractable(*button, !isWaiting && !isPending);
}

TimeSpan TimerButton::RemainingTime() const { return endTime - ServiceLocator::Find<DeviceClock>().UtcNow(); }

void TimerButton::Describe(Fields& field) {
    Base::Describe(field);
    field("button", button);
    field("label", label);
    field("remainedTimePresenter", remainedTimePresenter);
    field.Call("OnClick", &TimerButton::OnClick);
}

}  // namespace Clan
