#include "foundation/base/Completion.h"

#include "foundation/base/TimeScheduler.h"

Completion::Pending::~Pending() {
    if (tell && ServiceLocator::IsInited() && ServiceLocator::Has<TimeScheduler>())
        ServiceLocator::Find<TimeScheduler>().Schedule(0, std::move(tell));
}
