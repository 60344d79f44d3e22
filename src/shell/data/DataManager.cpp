#include "shell/data/DataManager.h"

#include <charconv>
#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "kit/Log.h"
#include "server/ITimeManager.h"

namespace {

std::int64_t Now() { return ServerTime().GetCurrentServerUnixTime(); }

// Negative if nothing is stored. Text that is not a number counts as nothing, so that one damaged value cannot block a
// feature for good.
std::int64_t Read(std::string_view key) {
    const std::string text = KeyValues().GetString(key, "-1");
    std::int64_t time = -1;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), time);
    if (error == std::errc() && end == text.data() + text.size()) return time;
    LogWarning(fmt::format("The time stored under {} is no number: {}", key, text));
    return -1;
}

}  // namespace

void DataManager::SaveServerTimeForKey(std::string_view key) { SetSavedTimeForKey(key, fmt::to_string(Now())); }

std::int64_t DataManager::GetTimeFromLastSave(std::string_view key) const {
    const std::int64_t saved = Read(key);
    return saved < 0 ? 0 : Now() - saved;
}

std::int64_t DataManager::GetSavedTimeForKey(std::string_view key) const {
    return std::max<std::int64_t>(Read(key), 0);
}

void DataManager::SetSavedTimeForKey(std::string_view key, std::string_view time) { KeyValues().SetString(key, time); }
