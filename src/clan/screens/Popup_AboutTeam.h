#pragma once

#include "clan/screens/ClanContentContainer.h"
#include "clan/screens/ClanPopup.h"
#include "clan/screens/RankedRow.h"
#include "clan/screens/TeamInfoSection.h"
#include "runtime/interface/Control.h"

namespace Clan {

// Shows any team with its members, and lets the player join it.
class Popup_AboutTeam : public ClanPopup {
  public:
    void Setup(const std::string& newTargetTeamId);
    void OnJoinClick();

    void Describe(Fields& field) override;

  private:
    void SetupJoinButton();
    void RefuseToJoin(const std::string& reason);
    void StartUpdatingTeamMembers();

    std::string targetTeamId;
    Ref<ClanContentContainer> teamInfoContainer;
    Ref<TeamInfoSection> teamInfoSection;
    Ref<ClanContentContainer> teamMembersContainer;
    Ref<MemberRow> memberRowMolde;  // inactive, to be copied
    Ref<Button> joinButton;
    Ref<TextAdapter> joinButtonText;
    Ref<Node> animatedErrorsParent;
};

// The player's own team, which he may leave.
class Popup_AboutMyTeam : public ClanPopup {
  public:
    void OnLeaveClick();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<ClanContentContainer> contentContainer;
    Ref<TeamInfoSection> teamInfoSection;
};

}  // namespace Clan
