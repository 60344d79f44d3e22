#include "liveops/events/common/EverPaid.h"

#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"

EverPaid::EverPaid(std::string_view answerKey, std::string_view isFixedKey) : answer(answerKey) {
    const PersistentBool isFixed(isFixedKey);
    if (isFixed.Get()) return;
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        answer.Set(ServiceLocator::Find<GameProfiler>().PurchaseCount() > 0);
        isFixed.Set(true);
    });
}
