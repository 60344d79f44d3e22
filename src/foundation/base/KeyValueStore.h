#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"

// The game's state on the device: whole numbers, floats and texts under text keys. A change can be read back at once,
// and is stored at once. A missing key, or one that holds another kind of value, reads as the default.
class KeyValueStore : public virtual Service {
  public:
    virtual int GetInt(std::string_view key, int defaultValue = 0) const = 0;
    virtual float GetFloat(std::string_view key, float defaultValue = 0) const = 0;
    virtual std::string GetString(std::string_view key, std::string_view defaultValue = {}) const = 0;
    virtual void SetInt(std::string_view key, int value) = 0;
    virtual void SetFloat(std::string_view key, float value) = 0;
    virtual void SetString(std::string_view key, std::string_view value) = 0;

    // Writes everything that `change` sets as one: if the process ends meanwhile, either all of it is stored or
    // nothing. Returns false when it could not be written yet; the next change tries again.
    virtual bool Together(const std::function<void()>& change) = 0;

    virtual bool HasKey(std::string_view key) const = 0;
    virtual std::vector<std::string> KeysWith(std::string_view part) const = 0;
    virtual void Rename(std::string_view key, std::string_view newKey) = 0;  // with its value, whatever kind that is
    virtual void DeleteKey(std::string_view key) = 0;
    virtual void DeleteAll() = 0;  // including every secret
    // Makes sure that everything survives even a crash of the device. Call it when the game loses the focus or pauses.
    virtual void Flush() = 0;
};
inline KeyValueStore& KeyValues() { return ServiceLocator::Find<KeyValueStore>(); }
