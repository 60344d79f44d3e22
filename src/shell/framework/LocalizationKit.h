#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"
#include "kit/Ptr.h"

// The screen framework's own texts, which have numbers. The rest of the game uses terms instead.
namespace Quorvix {

// The texts of one language.
class LocalizationKit {
  public:
    std::string Get(int id) const;  // the number itself if there is no such text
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
    // The registered service. If there is none yet, it is read from the asset Localization/LocalizationService; without
    // that asset it has no kit.
    static LocalizationService& Instance();

    std::string GetString(int id) const;
    // Chooses the kit by one of its names. An unknown name changes nothing.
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
