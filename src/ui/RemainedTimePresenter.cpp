#include "ui/RemainedTimePresenter.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Utilities.h"

const Named<RemainedTimePresenter, Base> named("Zoror3.Presentation.RemainedTimePresenter");

using namespace std::chrono_literals;

void RemainedTimePresenter::StartTimer(Question<TimeSpan> newRemainingTime) {
    remainingTime = std::move(newRemainingTime);
    isTimerStarted = true;
    OnEnabled();
}

void RemainedTimePresenter::OnEnabled() {
    StopRoutines();
    if (isTimerStarted || remainingTime) StartRoutine(Run());
}

Routine RemainedTimePresenter::Run() {
    for (;; co_await Seconds(1)) {
        if (IsTimeLeft()) {
            UpdateTimer();
            if (!std::exchange(isTimerStarted, true)) OnTimerResumed();
        } else if (isTimerStarted) {
            Finish();
        }
    }
}

void RemainedTimePresenter::Stop() {
    StopRoutines();
    remainingTime = {};
    Finish();
}

void RemainedTimePresenter::Finish() {
    isTimerStarted = false;
    Show(false, false);
    OnTimerFinished();
}

void RemainedTimePresenter::UpdateTimer() {
    const TimeSpan left = remainingTime();
    const bool isLong = left > 24h;
    Show(isLong, !isLong);
    if (isLong) {
        constexpr std::int64_t day = 86400, most = std::numeric_limits<int>::max() / day;
        const std::int64_t days = std::min((left / 1s + day / 2) / day, most);
        generalTimerText->SetText(Quorvix::Utilities::GetLocalizedFormattedTime(static_cast<int>(days * day)));
    } else {
        detailedTimerText->SetText(Quorvix::Utilities::GetFormatedTime(static_cast<int>(left / 1s), true));
    }
}

void RemainedTimePresenter::Show(bool days, bool clock) {
    generalTimerText->GetNode().SetActive(days);
    detailedTimerText->GetNode().SetActive(clock);
    if (finishedTimerText) finishedTimerText->SetActive(!days && !clock);
}

void RemainedTimePresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("detailedTimerText", detailedTimerText);
    field("generalTimerText", generalTimerText);
    field("finishedTimerText", finishedTimerText, {.optional = true});
}
