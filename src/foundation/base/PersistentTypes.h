#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "kit/DateTime.h"
#include "kit/Describe.h"

// A value with its key, to be written together with others, perhaps only after a restart.
struct StoredValue {
    std::string key;
    std::string text;
    std::optional<int> number;  // in place of the text

    void Describe(Fields& field);
    void Write() const;
};

namespace detail {

StoredValue ToStored(const std::string& key, int value);
StoredValue ToStored(const std::string& key, bool value);
StoredValue ToStored(const std::string& key, std::int64_t value);
StoredValue ToStored(const std::string& key, double value);
StoredValue ToStored(const std::string& key, const std::string& value);
StoredValue ToStored(const std::string& key, DateTime value);
int ReadStored(const std::string& key, int defaultValue);
bool ReadStored(const std::string& key, bool defaultValue);
std::int64_t ReadStored(const std::string& key, std::int64_t defaultValue);
double ReadStored(const std::string& key, double defaultValue);
std::string ReadStored(const std::string& key, const std::string& defaultValue);
DateTime ReadStored(const std::string& key, DateTime defaultValue);

StoredValue ToStored(const std::string& key, const void* record, const ValueType& type);
bool ReadStored(const std::string& key, void* record, const ValueType& type);
template <Described T>
StoredValue ToStored(const std::string& key, const T& record) {
    return ToStored(key, &record, ValueTypeOf<T>());
}
template <Described T>
T ReadStored(const std::string& key, const T& defaultValue) {
    T record;
    return ReadStored(key, &record, ValueTypeOf<T>()) ? record : defaultValue;
}

}  // namespace detail

// One stored value of the game's state. Every read and write goes to the KeyValueStore; nothing is kept here.
template <class T>
class PersistantType {
  public:
    explicit PersistantType(std::string_view key) : key(key) {}

    void Set(const T& value) const { To(value).Write(); }
    // What Set would write, for code that writes several values as one.
    StoredValue To(const T& value) const { return detail::ToStored(key, value); }
    // Returns the default when nothing is stored, or when the stored text cannot be read. Such a text is logged, and
    // stays until something new is written.
    T Get(const T& defaultValue = {}) const { return detail::ReadStored(key, defaultValue); }

  private:
    std::string key;
};

using PersistentInt = PersistantType<int>;
using PersistentBool = PersistantType<bool>;
using PersistentLong = PersistantType<std::int64_t>;
using PersistentDouble = PersistantType<double>;
using PersistentString = PersistantType<std::string>;
using PersistantDateTime = PersistantType<DateTime>;  // exact to the second

// A described record, stored as JSON, so that values that belong together are one:
//
//     const PersistentRecord<Puzzle> puzzle{"Puzzle_" + data.GetId()};
template <Described T>
using PersistentRecord = PersistantType<T>;

template <std::integral A, std::integral B>
auto operator+(const PersistantType<A>& left, const PersistantType<B>& right) {
    return left.Get() + right.Get();
}

// The same for keys that have no member of their own.
class KeepstoreEx {
  public:
    static void SetBoolean(std::string_view key, bool value) { PersistentBool(key).Set(value); }
    static bool GetBoolean(std::string_view key, bool defaultValue = false) {
        return PersistentBool(key).Get(defaultValue);
    }
    static void SetDateTime(std::string_view key, DateTime time) { PersistantDateTime(key).Set(time); }
    static DateTime GetDateTime(std::string_view key, DateTime defaultTime = {}) {
        return PersistantDateTime(key).Get(defaultTime);
    }
};
