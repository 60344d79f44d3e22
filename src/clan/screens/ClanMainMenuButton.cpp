#include "clan/client/ClanController.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "foundation/platform/Base.h"
#include "kit/ValueType.h"

namespace Clan {

namespace {

// The main menu's button for the clan. It is hidden if there is none.
class ClanMainMenuButton : public Base {
  public:
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
};

const Named<ClanMainMenuButton, Base> named("ClanMainMenuButton");

}  // namespace

void ClanMainMenuButton::OnCreated() {
    if (!ServiceLocator::Has<ClanController>() || !ClanServerConfig::Current().isClanActive) SetVisible(false);
}

void ClanMainMenuButton::OnClick() { Events().Propagate(OnClanButtonClickedEvent(), this); }

void ClanMainMenuButton::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("OnClick", &ClanMainMenuButton::OnClick);
}

}  // namespace Clan
