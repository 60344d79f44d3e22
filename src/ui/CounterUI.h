#pragma once

#include "economy/Counts.h"
#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "runtime/templates/Reaction.h"
#include "ui/TextAdapter.h"

// Shows an amount that is read again at each refresh. A delta lets it stay behind the stored amount while rewards are
// still flying to it. It never shows more than is stored.
class CounterUI : public Base {
  public:
    void Setup(Question<int> newValue);
    void UpdateAmount();
    void AddDelta(int amount) { SetDelta(AddClamped(deltaAmount, amount)); }
    void SetDelta(int amount);

    void Describe(Fields& field) override;

  protected:
    virtual void OnAmountUpdated() {}

  private:
    Ref<TextAdapter> amountText;
    Question<int> value;
    int deltaAmount = 0;
};

// The coins and stars of simple screens.
class CommonGUIController : public Base {
  public:
    void UpdateGUI();
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<CounterUI> coinCounter;
    Ref<CounterUI> starCounter;
};

// Also shows how long it takes until there is one more.
class TimedCounterUI : public CounterUI {
  public:
    void Setup(Question<int> newValue, Question<int> newRemainingSeconds, Question<bool> newIsTimerActive);
    void SetShouldDisplayTimer(bool value);

    void Describe(Fields& field) override;

  protected:
    void OnAmountUpdated() override;
    void Update() override;

  private:
    Ref<TextAdapter> timerText;
    Reaction onTimerActivated;
    Reaction onTimerDeactivated;
    Question<int> remainingSeconds;
    Question<bool> isTimerActive;
    bool shoudDisplayTimer = false;
};
