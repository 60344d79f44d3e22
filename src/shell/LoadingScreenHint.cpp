#include <map>

#include "foundation/base/AssetReader.h"
#include "foundation/platform/Base.h"
#include "kit/Random.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/TextAdapter.h"

namespace {

// Shows a piece of advice while the player waits, chosen at random.
class LoadingScreenHint : public Base {
  public:
    void Describe(Fields& field) override {
        Base::Describe(field);
        field("hint", hint);
    }

  protected:
    void Start() override {
        std::map<std::string, std::string> hints;
        ReadAsset("terms/en/LoadingHints", &hints, ValueTypeOf<std::map<std::string, std::string>>());
        if (hints.empty()) return;
        term = std::next(hints.begin(), static_cast<std::ptrdiff_t>(Random::Shared().Index(hints.size())))->first;
        ShowHint();
    }

  private:
    void ShowHint() { hint->SetText(Localized(term)); }

    Ref<TextAdapter> hint;
    std::string term;
    // The player may choose another language meanwhile.
    Connection languageChanged =
        ServiceLocator::Find<Localization>().LanguageChanged.Connect(*this, &LoadingScreenHint::ShowHint);
};

const Named<LoadingScreenHint, Base> named("LoadingScreenHint");

}  // namespace
