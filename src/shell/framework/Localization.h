#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/LocalizationService.h"
#include "kit/Signal.h"
#include "shell/framework/CompositeText.h"

// The game's words. Each language has a folder of its own, assets/terms/en, with a file for each part of the game:
//
//     {"UI/General/Ok": "OK", "UI/LevelInfo/Level": "Level {0}"}
//
// To translate the game, copy a folder, translate what stands on the right, and add the language to
// assets/terms/Languages.json.
class Localization : public LocalizationService {
  public:
    Localization();

    std::string CurrentLanguageCode() const override { return current; }
    void SetCurrentLanguageCode(std::string_view code) override;  // kept for the next start
    std::vector<std::string> AllLanguageCodes() const override { return codes; }
    std::string DeviceLanguageCode() const override;

    // A term that the current language lacks is taken from the first language. An unknown term is returned as it is.
    std::string Translate(std::string_view term) const;

    Signal<> LanguageChanged;

  private:
    using Terms = std::map<std::string, std::string, std::less<>>;
    static Terms ReadTerms(std::string_view code);

    std::vector<std::string> codes;
    std::string current;
    Terms terms;
    Terms firstLanguagesTerms;
};

// The words of a term in the current language: Localized("UI/General/Ok"), Localized("UI/LevelInfo/Level", 12).
std::string Localized(std::string_view term);
template <class... Args>
    requires(sizeof...(Args) > 0)
std::string Localized(std::string_view term, const Args&... args) {
    return Filled(Localized(term), args...);
}
