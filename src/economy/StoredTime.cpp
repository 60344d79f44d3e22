#include "economy/StoredTime.h"

#include <stdexcept>

#include "kit/Log.h"

std::int64_t StoredTime::Get(std::int64_t defaultValue) const {
    try {
        return time.Get(defaultValue);
    } catch (const std::runtime_error& unreadable) {
        LogError(unreadable.what());
        time.Set(defaultValue);
        return defaultValue;
    }
}
