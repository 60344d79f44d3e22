/*
 * Fills one row of a team list and opens the popup about that team on a click. Setup has to come
 * before a click, because OnClick has nothing but the id that Setup stored.
 */
#include "clan/screens/TeamRow.h"

#include <fmt/format.h>

#include "clan/game/ClanServerConfig.h"
#include "clan/screens/Popup_AboutTeam.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<TeamRow, Base> named("TeamRow");

std::string MembersCountText(int membersCount) {
    // The limit is read from the current server config at each call, so with 7 members and a limit
    // of 30 this gives "7/30".
    return fmt::format("{}/{}", membersCount, ClanServerConfig::Current().maxMembersCount);
}

void TeamRow::Setup(const Team& team) {
    teamId = team.id;
    teamNameText->SetText(team.name);
    membersCountText->SetText(MembersCountText(team.membersCount));
    teamAvatarImage->SetupBasedFromServerResponse(team.avatar);
}

void TeamRow::OnClick() { GameManager::Instance()->OpenPopup<Popup_AboutTeam>(teamId); }

void TeamRow::Describe(Fields& field) {
    Base::Describe(field);
    field("teamAvatarImage", teamAvatarImage);
    field("teamNameText", teamNameText);
    field("membersCountText", membersCountText);
    field.Call("OnClick", &TeamRow::OnClick);
}

}  // namespace Clan
