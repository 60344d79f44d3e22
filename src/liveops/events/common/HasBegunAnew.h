#pragma once

#include <algorithm>

#include "liveops/core/BrisquelLiveOpsManager.h"

// Whether the player who comes back late finds this event running once more. Then nothing should tell him that it is
// over, as he would take it for the one that runs.
template <class Controller>
bool HasBegunAnew(const Controller& ended) {
    const auto isNext = [&ended](const Ptr<Controller>& other) {
        return other->Data().startTime > ended.Data().startTime && !other->Data().IsOver();
    };
    return std::ranges::any_of(ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<Controller>(), isNext);
}
