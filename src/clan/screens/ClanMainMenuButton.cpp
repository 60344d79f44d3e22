#include "clan/screens/ClanMainMenuButton.h"

#include "clan/client/ClanController.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<ClanMainMenuButton, Base> named("ClanMainMenuButton");

void ClanMainMenuButton::OnCreated() {
    if (!ServiceLocator::Has<ClanController>() || !ClanServerConfig::Current().isClanActive) SetVisible(false);
}

void ClanMainMenuButton::OnClick() { ServiceLocator::Find<EventManager>().Propagate(OnClanButtonClickedEvent(), this); }

void ClanMainMenuButton::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("OnClick", &ClanMainMenuButton::OnClick);
}

}  // namespace Clan
