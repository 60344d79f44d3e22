#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// A save lacks a value that every save should have.
struct ExpectedCloudDataNotExistsException : std::runtime_error {
    explicit ExpectedCloudDataNotExistsException(std::string_view key)
        : std::runtime_error("Expected Data In Cloud Storage Doesn't Exists', key : " + std::string(key)) {}
};

// The content of a save: values under keys, each written once. Flags are 1 or 0, and long times are texts. As text it
// looks like {"coin": {"value": 5, "type": "int"}}.
class JsonCloudDataStorage {
  public:
    using Value = std::variant<int, float, std::string>;

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetString(std::string_view key, std::string value) { Set(key, std::move(value)); }
    void Replace(std::string_view key, Value value) { values.insert_or_assign(std::string(key), std::move(value)); }

    // Without a default, these throw if there is no such value of this type.
    int GetInt(std::string_view key) const { return Get<int>(key); }
    float GetFloat(std::string_view key) const { return Get<float>(key); }
    std::string GetString(std::string_view key) const { return Get<std::string>(key); }
    int GetInt(std::string_view key, int defaultValue) const { return Get(key, defaultValue); }
    float GetFloat(std::string_view key, float defaultValue) const { return Get(key, defaultValue); }
    std::string GetString(std::string_view key, std::string defaultValue) const {
        return Get(key, std::move(defaultValue));
    }

    bool Has(std::string_view key) const { return values.contains(key); }
    std::vector<std::string> Keys() const;
    JsonCloudDataStorage DifferentFrom(const JsonCloudDataStorage& other) const;  // only the values that differ
    void Clear() { values.clear(); }
    std::string SerializeData() const;
    void DeserializeData(std::string_view text);  // leaves it empty if the text is not a save

  private:
    void Set(std::string_view key, Value value);
    template <class T>
    const T* Find(std::string_view key) const {
        const auto found = values.find(key);
        return found == values.end() ? nullptr : std::get_if<T>(&found->second);
    }
    template <class T>
    T Get(std::string_view key) const {
        if (const T* value = Find<T>(key)) return *value;
        throw ExpectedCloudDataNotExistsException(key);
    }
    template <class T>
    T Get(std::string_view key, T defaultValue) const {
        const T* value = Find<T>(key);
        return value ? *value : defaultValue;
    }

    std::map<std::string, Value, std::less<>> values;
};
