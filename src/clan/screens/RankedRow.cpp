/*
 * Fills the rows of a ranking. MemberRow sets a member's own data and then calls SetupRank of its
 * base class, which writes the rank, switches the highlight and picks the icon.
 */
#include "clan/screens/RankedRow.h"

#include "clan/game/ClanAvatarsUtilities.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<RankedRow, Base> namedRankedRow("RankedRow");
const Named<MemberRow, RankedRow> namedMemberRow("MemberRow");

void RankedRow::SetupRank(const std::string& newRank, bool shouldHighlight) {
    rank->SetText(newRank);
    highlighterOverlay->SetActive(shouldHighlight);
    // Places count from 1 but the list from 0: with three icons, rank "3" takes
    // specialRanksIcons[2], while "4" gets the usual icon. Text that is no number becomes 0 and
    // gets the usual icon too, though it is still shown as written.
    const auto place = ToNumber<std::size_t>(newRank).value_or(0);
    const bool isSpecial = place > 0 && place <= specialRanksIcons.size();
    specialIconImage->SetSprite(isSpecial ? specialRanksIcons[place - 1] : usualRankIcon);
}

void RankedRow::Describe(Fields& field) {
    Base::Describe(field);
    field("specialRanksIcons", specialRanksIcons);
    field("usualRankIcon", usualRankIcon);
    field("specialIconImage", specialIconImage);
    field("rank", rank);
    field("highlighterOverlay", highlighterOverlay);
}

void MemberRow::Setup(const User& member, const Team& memberTeam, const User& me, int newRank) {
    profileName->SetText(member.profileName);
    level->SetText(std::to_string(member.level));
    helpPoints->SetText(std::to_string(member.helpPoints));
    avatar->SetSprite(ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(member.avatar));
    leaderFlag->SetActive(member.Is(memberTeam.ownerId));
    // The highlight marks the player's own row, which is all that me is needed for.
    SetupRank(std::to_string(newRank), member.Is(me.id));
}

void MemberRow::Describe(Fields& field) {
    RankedRow::Describe(field);
    field("avatar", avatar);
    field("profileName", profileName);
    field("level", level);
    field("helpPoints", helpPoints);
    field("leaderFlag", leaderFlag);
}

}  // namespace Clan
