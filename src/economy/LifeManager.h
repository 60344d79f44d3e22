#pragma once

#include <cstdint>

#include "foundation/base/ServiceLocator.h"
#include "kit/Signal.h"

// The player's lives, and the periods in which they are infinite. The GameProfiler gives lives back over time.
class LifeManager : public virtual Service {
  public:
    explicit LifeManager(int maxLife = 5) : maxLife(maxLife) {}

    int Life() const;         // 1000 while lives are infinite, so SetLife(Life() - 1) leaves them full
    int StoredLife() const;   // what the player has when the infinite period is over
    void SetLife(int value);  // up to the capacity; a negative value changes nothing
    int MaxLife() const { return maxLife; }
    void SetLifeCapacity(int value) { maxLife = value; }

    bool IncreaseLife();  // false if they were full
    void IncreaseLife(int count);
    bool DecreaseLife();  // false if there was none
    bool ConsumeAll();
    void RefillLife() { SetLife(maxLife); }

    // Start times are Unix seconds of the device's clock. Setting and adding a period also refill the lives.
    bool IsInInfiniteLife() const;
    int GetInInfiniteLifeRemainingTime() const;  // in seconds
    void SetInfiniteLifeSecond(std::int64_t startTime, int durationInSecond);
    // The new period is added to what is left of the last one.
    void AddInfiniteLifeSecond(std::int64_t startTime, int durationInSecond);

    Signal<int, int> OnLifeCountChange;  // from, to

  private:
    int maxLife;
};
