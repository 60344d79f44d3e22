/*
 * Shows the player's own team, its members and the owner's means to edit the team or remove
 * somebody. The tab draws the team from the shared models at once, then lets the content container
 * ask for the members and fill in the rows. A member refresh may lead to a second request for the
 * whole team before the rows are drawn. Removing a member ends in RefreshVisual and editing the
 * team in OnTeamEdited, and both make the container refresh the list.
 */
#include <algorithm>

#include "clan/client/ClanController.h"
#include "clan/screens/ClanContentContainer.h"
#include "clan/screens/ClanTabPage.h"
#include "clan/screens/Popup_AboutTeam.h"
#include "clan/screens/Popup_EditTeam.h"
#include "clan/screens/Popup_LeaveTeam.h"
#include "foundation/platform/ButtonEx.h"
#include "kit/ValueType.h"

namespace Clan {

namespace {

// A member whom the team's owner may remove.
class MyTeamMemberRow : public MemberRow {
  public:
    void Setup(const User& member, int newRank, Delegate<> newOnKicked);
    void OpenKickBubble() { kickBubble->SetActive(true); }
    void OnKickClick();

    void Describe(Fields& field) override;

  private:
    Ref<Button> kickBubbleOpenerButton;
    Ref<Node> kickBubble;  // closes by itself
    std::string memberId;
    std::string memberName;
    Delegate<> onKicked;
};

const Named<MyTeamMemberRow, MemberRow> namedRow("MyTeamMemberRow");

void MyTeamMemberRow::Setup(const User& member, int newRank, Delegate<> newOnKicked) {
    const ModelsContainer& models = Clan().models;
    MemberRow::Setup(member, models.myTeam, models.me, newRank);
    // The id and name are copied, because the kick popup opens later, when a refresh may have
    // replaced the member in the model.
    memberId = member.id;
    memberName = member.profileName;
    onKicked = std::move(newOnKicked);
    // Only the owner can open the kick bubble, and not on his own row: an owner in a team of 5 has
    // four live buttons, and the other members have none.
    ButtonEx::SetInteractable(*kickBubbleOpenerButton, models.me.Is(models.myTeam.ownerId) && !member.Is(models.me.id));
}

void MyTeamMemberRow::OnKickClick() {
    GameManager::Instance()->OpenPopup<Popup_KickPlayerFromTeam>(memberId, memberName, onKicked);
}

void MyTeamMemberRow::Describe(Fields& field) {
    MemberRow::Describe(field);
    field("kickBubbleOpenerButton", kickBubbleOpenerButton);
    field("kickBubble", kickBubble);
    field.Call("OpenKickBubble", &MyTeamMemberRow::OpenKickBubble);
    field.Call("OnKickClick", &MyTeamMemberRow::OnKickClick);
}

// The player's team and its members.
class MyTeamTab : public ClanTabPage {
  public:
    void RefreshVisual() override { membersContentContainer->TryRefreshContent(); }
    void OnAboutClick() { GameManager::Instance()->OpenPopup<Popup_AboutMyTeam>(); }
    void OnEditClick() {
        GameManager::Instance()->OpenPopup<Popup_EditTeam>(Delegate<>(*this, &MyTeamTab::OnTeamEdited));
    }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void OnTeamEdited();
    void ShowTeam();
    void RefreshMembers(OnSuccess onSuccess, OnFail onFail);
    void InsertMembersRows(Node& parent);

    Ref<TextAdapter> teamNameText;
    Ref<TextAdapter> membersCountText;
    Ref<TeamAvatarImage> teamAvatarImage;
    Ref<Node> editTeamButton;
    Ref<ClanContentContainer> membersContentContainer;
    Ref<MyTeamMemberRow> memberRowMolde;  // inactive, to be copied
};

// The class is hidden in an unnamed namespace, so other source files can't refer to it by type;
// here it is tied to its name and base.
const Named<MyTeamTab, ClanTabPage> namedMyTeamTab("MyTeamTab");

void MyTeamTab::OnCreated() {
    // Draws what the models already hold, so the header is filled before the first answer comes.
    ShowTeam();
    membersContentContainer->Setup({.refresh = {*this, &MyTeamTab::RefreshMembers},
                                    .isAvailable = {*this, [] { return !Clan().models.myTeam.members.empty(); }},
                                    .fill = {*this, &MyTeamTab::InsertMembersRows}});
}

// The answer also tells how many members the team has now, so the list has to follow.
void MyTeamTab::OnTeamEdited() {
    // The header changes at once from the models, without waiting for the list.
    ShowTeam();
    membersContentContainer->RefreshAfterChange();
}

void MyTeamTab::ShowTeam() {
    const Team& myTeam = Clan().models.myTeam;
    teamNameText->SetText(myTeam.name);
    membersCountText->SetText(MembersCountText(myTeam.membersCount));
    teamAvatarImage->SetupBasedFromServerResponse(myTeam.avatar);
    editTeamButton->SetActive(Clan().models.me.Is(myTeam.ownerId));
}

// Members come and go while the player looks. If the leader has left, the team has a new one, and if the player himself
// is missing, he was sent away. The server tells both with the team.
void MyTeamTab::RefreshMembers(OnSuccess onSuccess, OnFail onFail) {
    // The last step of each successful path. It passes on success even if the team is gone by now,
    // and then leaves the header as it was.
    const auto show = [this, onSuccess] {
        if (const Team& myTeam = Clan().models.myTeam) {
            ShowTeam();
            // Must follow ShowTeam, which writes the team's stored count. If that says 12 but the
            // list has 11 members, the header ends up with 11 and agrees with the rows.
            membersCountText->SetText(MembersCountText(static_cast<int>(myTeam.members.size())));
        }
        onSuccess();
    };
    const auto compare = [this, show] {
        const Team& myTeam = Clan().models.myTeam;
        // The reference to the team is used only before this callback returns; the later steps
        // look the team up again.
        const auto isIn = [&myTeam](const std::string& id) {
            return std::ranges::count(myTeam.members, id, &User::id) > 0;
        };
        // The usual case needs no second request: both the player and the owner are in the new
        // list.
        if (isIn(Clan().models.me.id) && isIn(myTeam.ownerId)) return show();
        // A failure here still leads to `show`, as the members themselves have arrived. So
        // `onFail` is reached only by the first request.
        Clan().teams.RefreshMyTeam({*this, show}, {*this, [show](const ClanFailureResponse&) { show(); }});
    };
    Clan().teams.RefreshTeamMembers(Clan().models.myTeam, {*this, compare}, std::move(onFail));
}

void MyTeamTab::InsertMembersRows(Node& parent) {
    int rank = 0;
    // Ranks follow the order of the model's list, beginning with 1. Each row gets RefreshVisual as
    // its callback, so the list is refreshed once a member has been removed.
    for (const User& member : Clan().models.myTeam.members)
        AddRow(memberRowMolde, parent).Setup(member, ++rank, {*this, &MyTeamTab::RefreshVisual});
}

void MyTeamTab::Describe(Fields& field) {
    ClanTabPage::Describe(field);
    field("teamNameText", teamNameText);
    field("membersCountText", membersCountText);
    field("teamAvatarImage", teamAvatarImage);
    field("editTeamButton", editTeamButton);
    field("membersContentContainer", membersContentContainer);
    field("memberRowMolde", memberRowMolde);
    field.Call("OnAboutClick", &MyTeamTab::OnAboutClick);
    field.Call("OnEditClick", &MyTeamTab::OnEditClick);
}

}  // namespace

}  // namespace Clan
