/*
 * Adds to the common contest lobby a row with the multipliers for wins in a row, and a
 * presentation of the milestones. Both are filled in Setup, and the presentation starts in OnSeen,
 * once nothing covers the lobby.
 */
#include "kit/ValueType.h"
#include "liveops/events/contest/ArcheryLobbyMilestoneProgressPresentation.h"
#include "liveops/events/contest/State_ContestLobby.h"
#include "runtime/interface/Layout.h"
#include "shell/framework/Localization.h"

namespace Contest {

namespace {

// The archery contest's lobby. It also shows what the next win is worth, and the progress to the next milestone.
class State_ArcheryLobby : public State_ContestLobby {
  public:
    void Setup(ContestEventController& newContest, ContestMenu& newMenu) override;
    void OnSeen() override;

    void Describe(Fields& field) override;

  private:
    void ShowWinStreaks();

    Ref<Node> winStreakItemParent;
    Ref<Node> winStreakItemMolde;
    Ref<ArcheryLobbyMilestoneProgressPresentation> milestoneProgress;
};

const Named<State_ArcheryLobby, GameState> named("State_ArcheryLobby");

}  // namespace

void State_ArcheryLobby::Setup(ContestEventController& newContest, ContestMenu& newMenu) {
    // This comes first because it sets the contest that ShowWinStreaks reads.
    State_ContestLobby::Setup(newContest, newMenu);
    ShowWinStreaks();
    milestoneProgress->Setup(newContest);
}

// Copies the template once for each multiplier and marks the one that applies now. It only adds
// copies, so a second call would double the row.
void State_ArcheryLobby::ShowWinStreaks() {
    for (const int multiplier : contest->Data().badgeEarningFormula.streakMultiplier) {
        Node& item = winStreakItemMolde->Copy(*winStreakItemParent);
        item.SetActive(true);
        item.FindNode("activeStreak")->SetActive(multiplier == contest->Multiplier());
        item.FindNode("streakText")->Get<TextAdapter>()->SetText(Localized("Archery/UI/Count", multiplier));
    }
    const float needed = Layout::PreferredSizeOf(*winStreakItemParent).x, room = winStreakItemParent->Size().x;
    // The row is only ever made smaller. If it needs 600 and has room for 480, its scale becomes
    // 0.8.
    if (needed > room) winStreakItemParent->SetScale(room / needed);
}

void State_ArcheryLobby::OnSeen() {
    // The player can neither leave nor go on until the presentation calls back.
    SetBusy(true);
    milestoneProgress->Present({*this, [this] { SetBusy(false); }});
}

void State_ArcheryLobby::Describe(Fields& field) {
    State_ContestLobby::Describe(field);
    field("winStreakItemParent", winStreakItemParent);
    field("winStreakItemMolde", winStreakItemMolde);
    field("milestoneProgress", milestoneProgress);
}

}  // namespace Contest
