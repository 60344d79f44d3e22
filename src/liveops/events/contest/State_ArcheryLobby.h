#pragma once

#include "liveops/events/contest/ArcheryLobbyMilestoneProgressPresentation.h"
#include "liveops/events/contest/State_ContestLobby.h"

namespace Contest {

// The clearing where the archers meet. It also shows what the next win in a row is worth, and the way to the next
// milestone.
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

}  // namespace Contest
