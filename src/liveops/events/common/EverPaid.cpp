#include "liveops/events/common/EverPaid.h"

#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"

EverPaid::EverPaid(std::string_view answerKey, std::string_view isFixedKey) : answer(answerKey) {
    const PersistentBool isFixed(isFixedKey);
    if (isFixed.Get()) return;
    KeyValues().Together([&] {
        answer.Set(Profile().PurchaseCount() > 0);
        isFixed.Set(true);
    });
}
