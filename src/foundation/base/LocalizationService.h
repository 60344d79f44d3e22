#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"

// The languages that the game speaks, by their codes ("en", "fa"), which are compared exactly.
class LocalizationService : public virtual Service {
  public:
    virtual std::string CurrentLanguageCode() const = 0;
    virtual void SetCurrentLanguageCode(std::string_view code) = 0;
    virtual std::vector<std::string> AllLanguageCodes() const = 0;
    // What the device is set to, as two letters; the game may not speak it.
    virtual std::string DeviceLanguageCode() const = 0;

    bool IsPersian() const { return CurrentLanguageCode().find("fa") != std::string::npos; }
};

// Called at the first start, before the player can choose a language.
void SetGameLanguageAsSystemLanguage(std::string_view defaultLanguageCode);
