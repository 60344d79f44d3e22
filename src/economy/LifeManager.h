#pragma once

#include <cstdint>

#include "foundation/base/ServiceLocator.h"
#include "kit/Signal.h"

// The player's lives, and the periods in which they are infinite. They come back over time by the GameProfiler's clock.
class LifeManager : public virtual Service {
  public:
    explicit LifeManager(int maxLife = 5) : maxLife(maxLife) {}

    int Life() const;         // 1000 while lives are infinite; whoever counts from there and sets it leaves them full
    int StoredLife() const;   // what is left when the infinite ones are over
    void SetLife(int value);  // up to the capacity; a negative value changes nothing
    int MaxLife() const { return maxLife; }
    void SetLifeCapacity(int value) { maxLife = value; }

    bool IncreaseLife();  // false when they were full
    void IncreaseLife(int count);
    bool DecreaseLife();  // false when there was none
    bool ConsumeAll();
    void RefillLife() { SetLife(maxLife); }

    // Times are the device's, in Unix seconds. Setting and adding fill the lives, too.
    bool IsInInfiniteLife() const;
    int GetInInfiniteLifeRemainingTime() const;  // in seconds
    void SetInfiniteLifeSecond(std::int64_t startTime, int durationInSecond);
    void AddInfiniteLifeSecond(std::int64_t startTime, int durationInSecond);  // after what is left of the last period

    Signal<int, int> OnLifeCountChange;  // from, to

  private:
    int maxLife;
};
