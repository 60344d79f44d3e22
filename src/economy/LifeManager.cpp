#include "economy/LifeManager.h"

#include <algorithm>

#include "economy/Events.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "server/ClockRanAhead.h"

namespace {

constexpr int InfiniteLives = 1000;

const PersistentInt lifeCount("LifeCount");
const PersistentLong infiniteLifeStart("infiniteLifeStartTime");
const PersistentLong infiniteLifeEnd("infiniteLifeEndTime");

}  // namespace

int LifeManager::Life() const { return IsInInfiniteLife() ? InfiniteLives : StoredLife(); }

int LifeManager::StoredLife() const { return lifeCount.Get(maxLife); }

void LifeManager::SetLife(int value) {
    if (value < 0) return;
    const int old = Life();
    lifeCount.Set(std::min(value, maxLife));
    Events().Propagate(LifeChangeEvent(), this);
    OnLifeCountChange.Raise(old, Life());
}

bool LifeManager::IncreaseLife() {
    if (Life() >= maxLife) return false;
    SetLife(Life() + 1);
    return true;
}

void LifeManager::IncreaseLife(int count) {
    while (count-- > 0 && IncreaseLife()) {
    }
}

bool LifeManager::DecreaseLife() {
    if (Life() <= 0) return false;
    SetLife(Life() - 1);
    return true;
}

bool LifeManager::ConsumeAll() {
    if (Life() <= 0) return false;
    SetLife(0);
    return true;
}

// Infinite lives that were given while the device's clock ran ahead begin as soon as the clock is right again.
bool LifeManager::IsInInfiniteLife() const {
    const std::int64_t now = NowTimeUnix();
    if (const std::int64_t start = infiniteLifeStart.Get(0); ClockRanAhead(start))
        KeyValues().Together([&] {
            infiniteLifeStart.Set(now);
            infiniteLifeEnd.Set(infiniteLifeEnd.Get(0) - start + now);
        });
    const std::int64_t start = infiniteLifeStart.Get(0);
    const std::int64_t end = infiniteLifeEnd.Get(0);
    return start > 0 && end > 0 && start <= now && now <= end;
}

int LifeManager::GetInInfiniteLifeRemainingTime() const {
    return IsInInfiniteLife() ? static_cast<int>(infiniteLifeEnd.Get(0) - NowTimeUnix()) : 0;
}

void LifeManager::SetInfiniteLifeSecond(std::int64_t startTime, int durationInSecond) {
    RefillLife();
    infiniteLifeStart.Set(startTime);
    infiniteLifeEnd.Set(startTime + durationInSecond);
}

void LifeManager::AddInfiniteLifeSecond(std::int64_t startTime, int durationInSecond) {
    RefillLife();
    const std::int64_t left =
        std::max<std::int64_t>(infiniteLifeEnd.Get(0) - std::max(infiniteLifeStart.Get(0), startTime), 0);
    infiniteLifeStart.Set(startTime);
    infiniteLifeEnd.Set(startTime + left + durationInSecond);
}
