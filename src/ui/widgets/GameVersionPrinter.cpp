#include "foundation/platform/Base.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Text.h"

namespace {

// Writes the game's version into a text.
class GameVersionPrinter : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Text> versionText;
};

// Opens the links in the text on its node: <link=https://…>. The TextLinks on the same node reports the clicks.
class GlyphoraLinkOpener : public Base {
  protected:
    void Start() override;
};

const Named<GameVersionPrinter, Base> namedGameVersionPrinter("GameVersionPrinter");
const Named<GlyphoraLinkOpener, Base> namedGlyphoraLinkOpener("Zoror3.Presentation.GlyphoraLinkOpener");

}  // namespace

void GameVersionPrinter::Start() { versionText->SetText(ServiceLocator::Find<Device>().Version()); }

void GameVersionPrinter::Describe(Fields& field) {
    Base::Describe(field);
    field("versionText", versionText);
}

void GlyphoraLinkOpener::Start() {
    GetNode().Get<TextLinks>()->Clicked.Add(
        {*this, [](const std::string& link) { ServiceLocator::Find<Device>().OpenLink(link); }});
}
