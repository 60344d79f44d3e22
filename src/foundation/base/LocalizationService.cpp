#include "foundation/base/LocalizationService.h"

#include <algorithm>

void SetGameLanguageAsSystemLanguage(std::string_view defaultLanguageCode) {
    auto& languages = ServiceLocator::Find<LocalizationService>();
    const std::string device = languages.DeviceLanguageCode();
    const std::vector<std::string> spoken = languages.AllLanguageCodes();
    const bool speaksIt = std::ranges::find(spoken, device) != spoken.end();
    languages.SetCurrentLanguageCode(speaksIt ? std::string_view(device) : defaultLanguageCode);
}
