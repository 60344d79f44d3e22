#pragma once

#include <algorithm>
#include <string>

#include "foundation/base/EventManager.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/UpdateManager.h"
#include "kit/Signal.h"

// A count that refills itself with time, by the device's clock, also while the game is closed. It is stored under its
// key.
class RegenerativeValue : public Updatable {
  public:
    explicit RegenerativeValue(const std::string& key);
    void Load();  // once it knows its maximum and duration

    int CurrentValue() const { return currentValue; }
    int MaxValue() const { return maxValue; }
    bool IsFull() const { return currentValue >= maxValue; }
    float RemainingSecondsToNextRegeneration() const;  // negative when it is overdue; while it is full, for ever

    void SetMaxValue(int value) { maxValue = std::max(value, 0); }
    void SetRegenerationDurationInSeconds(float value);

    void SetValue(int value);  // from none to the maximum
    void AddValue(int count) { SetValue(currentValue + count); }
    void Refill() { SetValue(maxValue); }
    void Consume();

    void UpdateTime(float dt) override;

    Signal<int, int> OnValueChanged;  // from, to

  private:
    void TryStartingRegeneration();
    void StopRegeneration() { nextRegenerationTime = DateTime::Latest(); }
    void Save() const;

    PersistentLong storedTime;  // in steps of file time
    PersistentInt storedValue;
    int maxValue = 0;
    int currentValue = 0;
    float regenerationDurationInSeconds = 1;
    DateTime nextRegenerationTime = DateTime::Latest();  // that is: none runs
};

// One was spent.
struct TicketsConsumedEvent : GameEvent {
    explicit TicketsConsumedEvent(int currentTicketsCount) : currentTicketsCount(currentTicketsCount) {}

    int currentTicketsCount;
};
