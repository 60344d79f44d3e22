/*
 * Shows one ranking in a row and reports clicks on its gift box. Fill stores the rank and the
 * callback, which OnGiftBoxClick later uses together with the gift box's node.
 */
#include "social/view/challenge/LeaderboardScoreBox.h"

#include <fmt/format.h>

#include "kit/Numbers.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<LeaderboardScoreBoxPresentationController, Base> named("LeaderboardScoreBoxPresentationController");

// Overwrites every picture and text, so a row can be filled again without keeping anything of its
// former player.
void LeaderboardScoreBoxPresentationController::Fill(const LeaderboardRanking& ranking, const RankLook& look,
                                                     Delegate<int, Node&> newOnGiftBoxClick) {
    rank = ranking.rank;
    onGiftBoxClick = std::move(newOnGiftBoxClick);
    underRankImage->SetSprite(look.rankIcon);
    rankText->SetText(fmt::to_string(ranking.rank));
    usernameText->SetText(ranking.username);
    scoreText->SetText(GroupedText(std::int64_t(ranking.score)));
    giftBoxImage->SetSprite(look.giftBox);
    // Without a special icon the whole node is hidden, so no empty picture shows.
    specialRewardIcon->GetNode().SetActive(!look.specialIcon.empty());
    specialRewardIcon->SetSprite(look.specialIcon);
}

void LeaderboardScoreBoxPresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("underRankImage", underRankImage);
    field("rankText", rankText);
    field("usernameText", usernameText);
    field("scoreText", scoreText);
    field("giftBoxImage", giftBoxImage);
    field("specialRewardIcon", specialRewardIcon);
    // The button finds its handler by this name.
    field.Call("OnGiftBoxClick", &LeaderboardScoreBoxPresentationController::OnGiftBoxClick);
}
