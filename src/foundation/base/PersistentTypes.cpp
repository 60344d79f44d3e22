#include "foundation/base/PersistentTypes.h"

#include <fmt/format.h>
#include <stdexcept>

#include "foundation/base/KeyValueStore.h"
#include "kit/Numbers.h"

namespace {

KeyValueStore& Store() { return ServiceLocator::Find<KeyValueStore>(); }

[[noreturn]] void ThrowUnreadable(std::string_view key, std::string_view text) {
    throw std::runtime_error(fmt::format("The stored value of {} cannot be read: \"{}\"", key, text));
}

template <class T>
T ReadNumber(const std::string& key, T defaultValue) {
    if (!Store().HasKey(key)) return defaultValue;
    const std::string text = Store().GetString(key);
    const std::optional<T> number = ToNumber<T>(text);
    if (!number) ThrowUnreadable(key, text);
    return *number;
}

}  // namespace

namespace detail {

void WriteStored(const std::string& key, int value) { Store().SetInt(key, value); }
void WriteStored(const std::string& key, bool value) { Store().SetInt(key, value ? 1 : 0); }
void WriteStored(const std::string& key, std::int64_t value) { Store().SetString(key, fmt::to_string(value)); }
void WriteStored(const std::string& key, double value) { Store().SetString(key, fmt::to_string(value)); }
void WriteStored(const std::string& key, const std::string& value) { Store().SetString(key, value); }
void WriteStored(const std::string& key, DateTime value) { Store().SetString(key, value.ToText()); }

int ReadStored(const std::string& key, int defaultValue) { return Store().GetInt(key, defaultValue); }
bool ReadStored(const std::string& key, bool defaultValue) { return Store().GetInt(key, defaultValue ? 1 : 0) == 1; }
std::int64_t ReadStored(const std::string& key, std::int64_t defaultValue) { return ReadNumber(key, defaultValue); }
double ReadStored(const std::string& key, double defaultValue) { return ReadNumber(key, defaultValue); }
std::string ReadStored(const std::string& key, const std::string& defaultValue) {
    return Store().GetString(key, defaultValue);
}
DateTime ReadStored(const std::string& key, DateTime defaultValue) {
    const std::string text = Store().GetString(key);
    if (text.empty()) return defaultValue;
    DateTime time;
    if (!DateTime::FromText(text, time)) ThrowUnreadable(key, text);
    return time;
}

}  // namespace detail
