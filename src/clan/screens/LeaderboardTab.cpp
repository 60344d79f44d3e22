/*
 * Shows one leaderboard at a time and routes refreshes to it. The sub-tabs call back when they are
 * chosen, and the switch records the choice and tells each of them whether it is now the active
 * one.
 */
#include "clan/game/ClanServerConfig.h"
#include "clan/screens/LeaderboardSubTabs.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

namespace {

// The best teams and players.
class LeaderboardTab : public ClanTabPage {
  public:
    // Needs OnCreated to have run, as that is where the first sub-tab is chosen.
    void RefreshVisual() override { currentSubTab->Refresh(); }

    void Describe(Fields& field) override {
        ClanTabPage::Describe(field);
        field("serverUpdateRateText", serverUpdateRateText);
        field("leaderboardSubTabs", leaderboardSubTabs);
    }

  protected:
    void OnCreated() override {
        serverUpdateRateText->SetText(Localized("Clan/Tab/Leaderboard/ServerIsUpdatedEachXMinutes",
                                                ClanServerConfig::Current().serverUpdateRateInMinutes));
        for (const Ref<ClanSubTab>& subTab : leaderboardSubTabs)
            subTab->Setup({*this, [this, subTab] { SwitchLeaderboardTo(subTab); }});
        // Comes after the setup loop, so the first sub-tab has its callback before it is
        // activated. An empty list throws here.
        SwitchLeaderboardTo(leaderboardSubTabs.at(0));
    }

  private:
    void SwitchLeaderboardTo(const Ref<ClanSubTab>& target) {
        currentSubTab = target;
        for (const Ref<ClanSubTab>& subTab : leaderboardSubTabs) subTab->SetActivenessState(subTab == target);
    }

    Ref<TextAdapter> serverUpdateRateText;
    std::vector<Ref<ClanSubTab>> leaderboardSubTabs;  // the first one is shown first
    Ref<ClanSubTab> currentSubTab;
};

const Named<LeaderboardTab, ClanTabPage> named("LeaderboardTab");

}  // namespace

}  // namespace Clan
