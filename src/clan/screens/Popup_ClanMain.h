#pragma once

#include "clan/screens/ClanPopup.h"
#include "clan/screens/ClanTabPage.h"

namespace Clan {

// The clan: pages behind a row of buttons. A page is named after its class. So are its template in Moldes/clan and the
// term on its button.
class Popup_ClanMain : public ClanPopup {
  public:
    void Setup(const std::vector<std::string>& neededTabsPages, std::string_view defaultTabPage);

    ScreenPlace ReportedAs() const override { return {.port = {"Clan", currentTab}, .inShop = "Clan_"}; }
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    struct ClanTab {
        Ref<ClanTabButton> button;
        Ref<ClanTabPage> page;
    };
    void Add(const std::string& pageName);
    void SwitchTabTo(ClanTabPage& target);

    Ref<Node> tabsPagesParent;
    Ref<Node> tabsButtonsParent;
    Ref<ClanTabButton> tabButtonMolde;  // inactive, to be copied
    std::vector<ClanTab> tabs;
    std::string currentTab;
    // The player's team when this was opened.
    std::string teamId;
    std::string teamName;
};

}  // namespace Clan
