/*
 * Builds the clan's pages and buttons from a list of names, shows one page at a time, and watches
 * whether the player's team has changed meanwhile. Setup remembers the team, adds the pages hidden
 * and switches to the default one; later the buttons go through the same SwitchTabTo. Update
 * compares the remembered team id with the current one.
 */
#include "clan/screens/Popup_ClanMain.h"

#include "clan/client/ClanController.h"
#include "clan/game/ClanMainPopupManager.h"
#include "foundation/platform/TextEx.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace Clan {

const Named<Popup_ClanMain, ClanPopup> named("Popup_ClanMain");

void Popup_ClanMain::Setup(const std::vector<std::string>& neededTabsPages, std::string_view defaultTabPage) {
    teamId = Clan().models.myTeam.id;
    teamName = Clan().models.myTeam.name;
    for (const std::string& pageName : neededTabsPages) Add(pageName);
    // If no page's class has the default name, all pages stay hidden and currentTab stays empty.
    for (const ClanTab& tab : tabs)
        if (TypeOf(*tab.page).ShortName() == defaultTabPage) SwitchTabTo(*tab.page);
}

void Popup_ClanMain::Add(const std::string& pageName) {
    const Ptr<ClanTabPage> page = Template::Find("Moldes/clan/" + pageName)->Place<ClanTabPage>(*tabsPagesParent);
    page->SetVisible(false);
    ClanTabButton& button = *tabButtonMolde->GetNode().Copy(*tabsButtonsParent).Get<ClanTabButton>();
    button.SetVisible(true);
    button.GetNode().SetName(pageName + "Button");
    button.Setup(Localized("Clan/Tab/" + pageName), {*this, [this, page] { SwitchTabTo(*page); }});
    tabs.push_back({button, *page});
}

void Popup_ClanMain::SwitchTabTo(ClanTabPage& target) {
    for (const ClanTab& tab : tabs) {
        tab.page->SetVisible(tab.page.Get() == &target);
        tab.button->SetHighlightState(tab.page.Get() == &target);
    }
    target.RefreshVisual();
    // Set before the event goes out, so that a listener asking ReportedAs already gets the new
    // tab.
    currentTab = TypeOf(target).ShortName();
    Events().Propagate(OnClanTabSwitched(currentTab), this);
}

// A leader can let the player in, or send him away, while he looks. Then these are no longer his pages. What he does
// himself ends behind the waiting popup, and tells of the new team at once.
void Popup_ClanMain::Update() {
    const Ptr<GameState> top = GameManager::Instance()->CurrentPopup();
    // While something other than a clan popup is on top, the change is not lost: the ids still
    // differ, and a later Update acts on it.
    if (Clan().models.myTeam.id == teamId || !As<ClanPopup>(top) || As<Popup_ClanWaiting>(top)) return;
    const Delegate<> openAnew(ServiceLocator::Find<ClanMainPopupManager>(), &ClanMainPopupManager::OpenAnew);
    // Taken over before anything opens, or the next Update would find the same difference and open
    // it all again. teamName keeps the old name, which the message below needs.
    teamId = Clan().models.myTeam.id;
    if (!teamId.empty()) return openAnew();
    Popup_ConfirmBox::Tell(Localized("Clan/Error/Shared/NoLongerInTeam", TextEx::AsWritten(teamName)), openAnew);
}

void Popup_ClanMain::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("tabsPagesParent", tabsPagesParent);
    field("tabsButtonsParent", tabsButtonsParent);
    field("tabButtonMolde", tabButtonMolde);
}

}  // namespace Clan
