#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/LocalizationService.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "runtime/scene/Time.h"
#include "shell/framework/LocalText.h"

namespace {

void ChangeLanguage(std::string_view code) {
    ServiceLocator::Find<LocalizationService>().SetCurrentLanguageCode(code);
    LocalText::LanguageChanged();
}

class LocalizationDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Localization", 29);
        option("Change To Persian", [] { ChangeLanguage("fa"); }).Closes();
        option("Change To English", [] { ChangeLanguage("en"); }).Closes();
    }
};
const Named<LocalizationDevOptions, DevelopmentOptionsDefinition> namedLocalization(
    "Zoror3.Development.DevOptions.LocalizationDevOptions");

class OtherDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Other", 11);
        option("Scale Time", Time::SetScale, "scale");
        option("Reset Time Scale", [] { Time::SetScale(1); });
        option("Rate Game", [] { ServiceLocator::Find<StoreFunctionalityManager>().RequestRating(); });
        option("Update Game", [] { ServiceLocator::Find<StoreFunctionalityManager>().RequestVisitPage(); });
    }
};
const Named<OtherDevOptions, DevelopmentOptionsDefinition> namedOther("Zoror3.Development.DevOptions.OtherDevOptions");

}  // namespace
