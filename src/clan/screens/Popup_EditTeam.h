#pragma once

#include "clan/screens/ClanPopup.h"
#include "clan/screens/TeamFormView.h"

namespace Clan {

// Changes the player's own team, except for its name.
class Popup_EditTeam : public ClanPopup {
  public:
    void Setup(Delegate<> newOnTeamEdited);
    void EditTeam();

    void Describe(Fields& field) override;

  private:
    Ref<TeamFormView> form;
    Ref<TextAdapter> teamNameText;
    Ref<Node> editTeamFailureErrorParent;
    Delegate<> onTeamEdited;
};

}  // namespace Clan
