#include "clan/screens/Popup_ClanMain.h"

#include "clan/game/Events.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

const Named<Popup_ClanMain, ClanPopup> named("Popup_ClanMain");

void Popup_ClanMain::Setup(const std::vector<std::string>& neededTabsPages, std::string_view defaultTabPage) {
    for (const std::string& pageName : neededTabsPages) Add(pageName);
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
    currentTab = TypeOf(target).ShortName();
    Events().Propagate(OnClanTabSwitched(currentTab), this);
}

void Popup_ClanMain::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("tabsPagesParent", tabsPagesParent);
    field("tabsButtonsParent", tabsButtonsParent);
    field("tabButtonMolde", tabButtonMolde);
}

}  // namespace Clan
