#pragma once

#include <algorithm>
#include <string>

#include "foundation/base/EventManager.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/UpdateManager.h"
#include "kit/Signal.h"

// A count that refills with time, by the device's clock, even while the game is closed. It is stored under its key.
class RegenerativeValue : public Updatable {
  public:
    explicit RegenerativeValue(const std::string& key);
    void Load();  // call it once the maximum and the duration are set

    int CurrentValue() const { return currentValue; }
    int MaxValue() const { return maxValue; }
    bool IsFull() const { return currentValue >= maxValue; }
    float RemainingSecondsToNextRegeneration() const;  // negative when it is overdue, endless while the count is full

    void SetMaxValue(int value) { maxValue = std::max(value, 0); }
    void SetRegenerationDurationInSeconds(float value);

    void SetValue(int value);  // kept between 0 and the maximum
    void AddValue(int count) { SetValue(currentValue + count); }
    void Refill() { SetValue(maxValue); }
    void Consume();

    void UpdateTime(float dt) override;

    Signal<int, int> OnValueChanged;  // from, to

  private:
    void TryStartingRegeneration();
    void StopRegeneration() { nextRegenerationTime = DateTime::Latest(); }
    void Save() const;

    PersistentLong storedTime;  // as DateTime::FileTime()
    PersistentInt storedValue;
    int maxValue = 0;
    int currentValue = 0;
    float regenerationDurationInSeconds = 1;
    DateTime nextRegenerationTime = DateTime::Latest();  // Latest() means that nothing is regenerating
};

// A ticket was spent.
struct TicketsConsumedEvent : GameEvent {
    explicit TicketsConsumedEvent(int currentTicketsCount) : currentTicketsCount(currentTicketsCount) {}

    int currentTicketsCount;
};
