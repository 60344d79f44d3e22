#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

#include "kit/DateTime.h"

namespace detail {

void WriteStored(const std::string& key, int value);
void WriteStored(const std::string& key, bool value);
void WriteStored(const std::string& key, std::int64_t value);
void WriteStored(const std::string& key, double value);
void WriteStored(const std::string& key, const std::string& value);
void WriteStored(const std::string& key, DateTime value);
int ReadStored(const std::string& key, int defaultValue);
bool ReadStored(const std::string& key, bool defaultValue);
std::int64_t ReadStored(const std::string& key, std::int64_t defaultValue);
double ReadStored(const std::string& key, double defaultValue);
std::string ReadStored(const std::string& key, const std::string& defaultValue);
DateTime ReadStored(const std::string& key, DateTime defaultValue);

}  // namespace detail

// One stored value of the game's state. Every read and write goes to the KeyValueStore; nothing is kept here.
template <class T>
class PersistantType {
  public:
    explicit PersistantType(std::string_view key) : key(key) {}

    void Set(const T& value) const { detail::WriteStored(key, value); }
    // Throws when a text is stored that is no such value.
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

template <std::integral A, std::integral B>
auto operator+(const PersistantType<A>& left, const PersistantType<B>& right) {
    return left.Get() + right.Get();
}

// The same for keys that no field stands for.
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
