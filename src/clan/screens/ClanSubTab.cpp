/*
 * Joins a button, a window and a content container into one page. Activating it shows the window,
 * highlights the button and fetches again; deactivating only hides it.
 */
#include "clan/screens/ClanSubTab.h"

#include "kit/ValueType.h"

namespace Clan {

const Named<ClanSubTab, Base> named("ClanSubTab");

void ClanSubTab::Setup(Delegate<> onSelected) {
    subTabButton->SetOnClick(std::move(onSelected));
    contentContainer->Setup(GetContent());
}

// Setup has to come first, as it makes the refresher that Refresh uses.
void ClanSubTab::SetActivenessState(bool shouldGetActivate) {
    mainWindow->SetActive(shouldGetActivate);
    subTabButton->SetHighlightState(shouldGetActivate);
    if (shouldGetActivate) Refresh();
}

void ClanSubTab::Describe(Fields& field) {
    Base::Describe(field);
    field("subTabButton", subTabButton);
    field("mainWindow", mainWindow);
    field("contentContainer", contentContainer);
}

}  // namespace Clan
