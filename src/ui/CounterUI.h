#pragma once

#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "runtime/templates/Reaction.h"
#include "ui/TextAdapter.h"

// Shows an amount that is read anew at each refresh. Its delta lets it lag behind the stored one while rewards are
// still on their way to it; it never runs ahead.
class CounterUI : public Base {
  public:
    void Setup(Question<int> newValue);
    void UpdateAmount();
    void AddDelta(int amount) { SetDelta(deltaAmount + amount); }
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
