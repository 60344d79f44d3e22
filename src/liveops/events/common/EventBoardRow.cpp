#include "liveops/events/common/EventBoardRow.h"

#include <algorithm>

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "server/profile/UserAvatarsManager.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_RewardBubble.h"

const Named<EventBoardRow, Base> named("EventBoardRow");

void EventBoardRow::Show(const BoardPlace& shown, const Question<RewardList, int>& newPrizeOf) {
    prizeOf = newPrizeOf;
    place->SetActive(true);
    if (divider) divider->SetActive(false);
    mine->SetActive(shown.isMine);
    nameText->SetText(teamAvatar ? shown.name : ShownName(shown.name));
    scoreText->SetText(GroupedText(std::int64_t(shown.score)));
    ShowAvatar(shown.avatar);
    ShowRank(shown.rank);
    ShowPrize();
}

// The server sends no avatar for the player and his team when they are not on the list.
void EventBoardRow::ShowAvatar(const std::string& avatar) {
    using namespace Clan::ClanAvatarsUtilities;
    if (teamAvatar) {
        if (!avatar.empty()) return teamAvatar->SetupBasedFromServerResponse(avatar);
        return teamAvatar->SetImageFromAvatarSprites(
            {AllTeamAvatarsBackgroundSprites().front(), AllTeamAvatarsLogoSprites().front()});
    }
    const Ptr<const UserAvatarData> own = ServiceLocator::Find<UserAvatarsManager>().GetAppliedUserAvatar();
    const bool isOwn = avatar.empty() && own;
    playerAvatar->SetSprite(isOwn ? own->Icon() : GetPlayerAvatarSpriteFromServerPlayerAvatar(avatar));
}

// The best three have medals instead of numbers.
void EventBoardRow::ShowRank(int newRank) {
    rank = newRank;
    const bool isSpecial = rank > 0 && rank <= int(specialRankSprites.size());
    rankImage->SetSprite(isSpecial ? specialRankSprites[rank - 1] : usualRankSprite);
    rankText->SetText(isSpecial ? "" : rank > 0 ? std::to_string(rank) : "-");
}

void EventBoardRow::ShowPrize() {
    if (!prizeButton) return;
    const bool hasPrize = rank > 0 && !prizeSprites.empty() && !prizeOf(rank).empty();
    prizeButton->SetActive(hasPrize);
    if (hasPrize) prizeImage->SetSprite(prizeSprites[std::min<std::size_t>(rank, prizeSprites.size()) - 1]);
}

void EventBoardRow::ShowDivider() {
    place->SetActive(false);
    divider->SetActive(true);
}

void EventBoardRow::OnPrizeClick() {
    const RewardList prize = prizeOf(rank);
    if (prize.empty()) return;
    if (const auto bubble = GameManager::Instance()->OpenPopup<Popup_RewardBubble>(*prizeButton, prize))
        bubble->LetTouchesThrough(*prizeButton);
}

void EventBoardRow::Describe(Fields& field) {
    Base::Describe(field);
    field("specialRankSprites", specialRankSprites);
    field("usualRankSprite", usualRankSprite);
    field("prizeSprites", prizeSprites);
    field("place", place);
    field("divider", divider, {.optional = true});
    field("mine", mine);
    field("rankImage", rankImage);
    field("rankText", rankText);
    field("playerAvatar", playerAvatar);
    field("teamAvatar", teamAvatar, {.optional = true});
    field("nameText", nameText);
    field("scoreText", scoreText);
    field("prizeButton", prizeButton, {.optional = true});
    field("prizeImage", prizeImage, {.optional = true});
    field.Call("OnPrizeClick", &EventBoardRow::OnPrizeClick);
}
