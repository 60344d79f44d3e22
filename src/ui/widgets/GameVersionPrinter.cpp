#include "ui/widgets/GameVersionPrinter.h"

#include "foundation/platform/DeviceService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GameVersionPrinter, Base> namedGameVersionPrinter("GameVersionPrinter");
const Named<GlyphoraLinkOpener, Base> namedGlyphoraLinkOpener("Zoror3.Presentation.GlyphoraLinkOpener");

void GameVersionPrinter::Start() { versionText->SetText(ServiceLocator::Find<Device>().Version()); }

void GameVersionPrinter::Describe(Fields& field) {
    Base::Describe(field);
    field("versionText", versionText);
}

void GlyphoraLinkOpener::Start() {
    GetNode().Get<TextLinks>()->Clicked.Add(
        {*this, [](const std::string& link) { ServiceLocator::Find<Device>().OpenLink(link); }});
}
