#pragma once

#include "foundation/platform/Base.h"
#include "kit/DateTime.h"
#include "kit/Delegate.h"
#include "kit/Question.h"
#include "ui/TextAdapter.h"

// Counts down to the end of an event or offer: days while there is more than one, then hours, minutes and seconds. It
// asks for the time that is left once a second, also after the end: a clock that ran ahead may be set right.
class RemainedTimePresenter : public Base {
  public:
    // Replaces a running timer, without a call of OnTimerFinished for that one.
    void StartTimer(Question<TimeSpan> newRemainingTime);
    void Stop();
    bool IsTimerStarted() const { return isTimerStarted; }  // false once the time is over
    bool IsTimeLeft() const { return remainingTime() > TimeSpan(); }

    Delegate<> OnTimerFinished;  // called when the time is over, and by Stop
    Delegate<> OnTimerResumed;   // called when time is left again after that, but not after Stop

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;  // goes on when it is shown again

  private:
    Routine Run();
    void Finish();
    void UpdateTimer();
    void Show(bool days, bool clock);

    Ref<TextAdapter> detailedTimerText;  // the clock
    Ref<TextAdapter> generalTimerText;   // the days
    Ref<Node> finishedTimerText;         // shown instead of both when no time is left
    Question<TimeSpan> remainingTime;
    bool isTimerStarted = false;
};
