#include "foundation/base/PersistentTypes.h"

#include <fmt/format.h>
#include <set>
#include <utility>

#include "foundation/base/KeyValueStore.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"

namespace {

// The stored text stays until something new is written, as another version of the game may be able to read it. Some
// values are read in every frame, so each problem is logged only once for each type T.
template <class T>
void TellUnreadable(const std::string& key, const std::string& text) {
    static std::set<std::pair<std::string, std::string>> told;
    if (told.emplace(key, text).second)
        LogError(
            fmt::format("Storage parsing error. Key: {0}\nThe stored value of {0} cannot be read: \"{1}\"", key, text));
}

template <class T>
T ReadNumber(const std::string& key, T defaultValue) {
    if (!KeyValues().HasKey(key)) return defaultValue;
    const std::string text = KeyValues().GetString(key);
    const std::optional<T> number = ToNumber<T>(text);
    if (!number) TellUnreadable<T>(key, text);
    return number.value_or(defaultValue);
}

}  // namespace

void StoredValue::Describe(Fields& field) {
    field("key", key);
    field("text", text);
    field("number", number);
}

void StoredValue::Write() const {
    if (number)
        KeyValues().SetInt(key, *number);
    else
        KeyValues().SetString(key, text);
}

namespace detail {

StoredValue ToStored(const std::string& key, int value) { return {key, {}, value}; }
StoredValue ToStored(const std::string& key, bool value) { return {key, {}, value ? 1 : 0}; }
StoredValue ToStored(const std::string& key, std::int64_t value) { return {key, fmt::to_string(value), {}}; }
StoredValue ToStored(const std::string& key, double value) { return {key, fmt::to_string(value), {}}; }
StoredValue ToStored(const std::string& key, const std::string& value) { return {key, value, {}}; }
StoredValue ToStored(const std::string& key, DateTime value) { return {key, value.ToText(), {}}; }

int ReadStored(const std::string& key, int defaultValue) { return KeyValues().GetInt(key, defaultValue); }
bool ReadStored(const std::string& key, bool defaultValue) {
    return KeyValues().GetInt(key, defaultValue ? 1 : 0) == 1;
}
std::int64_t ReadStored(const std::string& key, std::int64_t defaultValue) { return ReadNumber(key, defaultValue); }
double ReadStored(const std::string& key, double defaultValue) { return ReadNumber(key, defaultValue); }
std::string ReadStored(const std::string& key, const std::string& defaultValue) {
    return KeyValues().GetString(key, defaultValue);
}
DateTime ReadStored(const std::string& key, DateTime defaultValue) {
    const std::string text = KeyValues().GetString(key);
    if (text.empty()) return defaultValue;
    DateTime time;
    if (DateTime::FromText(text, time)) return time;
    TellUnreadable<DateTime>(key, text);
    return defaultValue;
}

StoredValue ToStored(const std::string& key, const void* record, const ValueType& type) {
    return {key, WriteJson(record, type, JsonLayout::Compact), {}};
}
bool ReadStored(const std::string& key, void* record, const ValueType& type) {
    const std::string text = KeyValues().GetString(key);
    if (text.empty()) return false;
    const bool isRead(ReadJson(text, record, type));
    if (!isRead) TellUnreadable<ValueType>(key, text);
    return isRead;
}

}  // namespace detail
