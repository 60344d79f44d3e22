#pragma once

#include <cstdint>
#include <string_view>

#include "foundation/base/ServiceLocator.h"

// Stores times of the server's clock under the callers' own keys, as Unix seconds in text.
class DataManager : public virtual Service {
  public:
    void SaveServerTimeForKey(std::string_view key);
    std::int64_t GetTimeFromLastSave(std::string_view key) const;          // in seconds; 0 when there was none
    std::int64_t GetSavedTimeForKey(std::string_view key) const;           // 0 when there is none
    void SetSavedTimeForKey(std::string_view key, std::string_view time);  // a text that another device stored
};
