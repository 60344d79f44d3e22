/*
 * Fills a panel with the details of one team and binds its controls by name. Show copies each
 * value out of the Team it is given and keeps no reference to it, so a changed team needs another
 * call. The controls listed in Describe have to be bound before Show, which uses them without a
 * check.
 */
#include "clan/screens/TeamInfoSection.h"

#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

const Named<TeamInfoSection, Base> named("TeamInfoSection");

void TeamInfoSection::Show(const Team& team) {
    teamAvatarImage->SetupBasedFromServerResponse(team.avatar);
    nameText->SetText(team.name);
    descriptionText->SetText(team.description);
    membersCountText->SetText(MembersCountText(team.membersCount));
    // Only the two words for a private and an open team go through Localized; the name and
    // description are shown as they come.
    typeText->SetText(Localized(team.isPrivate ? "Clan/Tab/CreateTeam/Close" : "Clan/Tab/CreateTeam/Open"));
    scoreText->SetText(std::to_string(team.score));
    minimumLevelText->SetText(std::to_string(team.minLevelToJoin));
    helpPointsText->SetText(std::to_string(team.helpPoints));
    teamIdText->SetText(team.teamId);
}

void TeamInfoSection::Describe(Fields& field) {
    Base::Describe(field);
    field("teamAvatarImage", teamAvatarImage);
    field("nameText", nameText);
    field("descriptionText", descriptionText);
    field("membersCountText", membersCountText);
    field("typeText", typeText);
    field("scoreText", scoreText);
    field("minimumLevelText", minimumLevelText);
    field("helpPointsText", helpPointsText);
    field("teamIdText", teamIdText);
}

}  // namespace Clan
