#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"
#include "kit/Ptr.h"

// The screen framework's own numbered texts, beside the terms by which the rest of the game finds its words.
namespace Quorvix {

// Those of one language.
class LocalizationKit {
  public:
    std::string Get(int id) const;  // a missing one as its number
    bool IsCalled(std::string_view language) const { return languages.find(language) != languages.npos; }

    void Describe(Fields& field);

  private:
    struct LocalString {
        int id = 0;
        std::string text;
        void Describe(Fields& field);
    };
    std::string languages = "fa persian farsi";  // its names and codes
    std::vector<LocalString> strings;
};

class LocalizationService : public Service {
  public:
    // The registered one, which at first is the asset Localization/LocalizationService; without that there is no kit.
    static LocalizationService& Instance();

    std::string GetString(int id) const;
    // By one of its names; an unknown one changes nothing.
    void SetLanguageKit(std::string_view language);
    bool IsEnglish() const { return HasKit("en"); }
    bool IsPersian() const { return HasKit("fa"); }

    void Describe(Fields& field);

  private:
    bool HasKit(std::string_view language) const;
    Ptr<const LocalizationKit> Find(std::string_view language) const;

    std::vector<LocalizationKit> kits;
    std::string currentKit;  // the name by which it was chosen
};

}  // namespace Quorvix
