#pragma once

#include <initializer_list>
#include <string>

#include "foundation/base/PersistentTypes.h"

// Which badges of one feature are on. They are stored under the feature's own key, and stay on after a restart.
class InGameNotificationManager {
  public:
    explicit InGameNotificationManager(std::string_view repositoryKey) : sharedKey(repositoryKey) {}

    void AddNotification(std::initializer_list<std::string_view> keys) const { SetAll(keys, true); }
    void RemoveNotification(std::initializer_list<std::string_view> keys) const { SetAll(keys, false); }
    bool HasNotification(std::string_view key) const { return Flag(key).Get(); }

  private:
    PersistentBool Flag(std::string_view key) const { return PersistentBool(sharedKey + std::string(key)); }
    void SetAll(std::initializer_list<std::string_view> keys, bool value) const {
        for (const std::string_view key : keys) Flag(key).Set(value);
    }

    std::string sharedKey;
};
