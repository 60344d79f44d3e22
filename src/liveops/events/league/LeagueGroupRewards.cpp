#include "liveops/events/league/LeagueGroupRewards.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/league/LeaguePopups.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "runtime/interface/ReadingOrder.h"
#include "runtime/scene/Time.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace ObjectiveLeague {

const Named<GroupRewardListItem, Base> namedItem("GroupRewardListItem");
const Named<LeagueGroupRewards, Base> namedRewards("LeagueGroupRewards");

void GroupRewardListItem::Setup(const GroupReward& newReward) {
    reward = newReward;
    scoreText->SetText(GroupedText(std::int64_t{reward->score}));
}

void GroupRewardListItem::OnClick() {
    GameManager::Instance()->OpenPopup<Popup_RewardBubble>(*rewardBubbleButton, reward->reward.GetRewards());
}

void GroupRewardListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("scoreText", scoreText);
    field("rewardBubbleButton", rewardBubbleButton);
    field.Call("OnClick", &GroupRewardListItem::OnClick);
}

int LeagueGroupRewards::MaxScore() const { return league->Data().groupRewards.back().score; }

// The bar begins at the last reward that the player saw it pass.
void LeagueGroupRewards::Setup(ObjectiveLeagueEventController& newLeague) {
    SetVisible(!newLeague.Data().groupRewards.empty());
    if (newLeague.Data().groupRewards.empty()) return;
    league = newLeague;
    const std::size_t claimed = league->Stored().currentGroupReward.Get();
    const std::vector<GroupReward>& all = league->Data().groupRewards;
    if (claimed > 0) filledPart = float(all.at(std::min(claimed, all.size()) - 1).score) / float(MaxScore());
    lastGroupRewardView->Setup(all.back());
    UpdateGroupRewards();
}

void LeagueGroupRewards::UpdateGroupRewards() {
    for (Node& shown : groupRewards->Children()) shown.Destroy();
    const std::vector<GroupReward>& all = league->Data().groupRewards;
    for (std::size_t i = league->Stored().currentGroupReward.Get(); i + 1 < all.size(); ++i) {
        Node& node = rewardMolde->GetNode().Copy(*groupRewards);
        const float part = std::clamp(float(all[i].score) / float(MaxScore()), 0.f, 1.f);
        const float place = ReadingOrder::IsFromTheRight() ? 1 - part : part;
        node.SetAnchors({place, 0.5f}, {place, 0.5f});
        node.SetAnchoredPosition({});
        node.SetActive(true);
        node.Get<GroupRewardListItem>()->Setup(all[i]);
    }
    const bool isAnyLeft = bool(league->CurrentGroupReward());
    lastGroupRewardView->SetVisible(isAnyLeft);
    lastGroupRewardCollected->SetActive(!isAnyLeft);
}

void LeagueGroupRewards::Update() {
    if (!league) return;
    if (!isClaiming && !GameManager::Instance()->CurrentPopup()) MoveBar();
    groupRewardsSlider->SetFillAmount(filledPart);
    const long score = std::lrint(filledPart * float(MaxScore()));
    groupRewardsScore->SetText(
        fmt::format("{}/{}", GroupedText(std::int64_t{score}), GroupedText(std::int64_t{MaxScore()})));
}

// The bar does not move while the player looks at something else, so that the rewards come one after another.
void LeagueGroupRewards::MoveBar() {
    waitedTime += Time::Delta();
    if (waitedTime <= groupRewardsSliderWaitTime) return;
    const float reached = std::min(float(league->Leaderboard().LeaderboardScore) / float(MaxScore()), 1.f);
    filledPart = std::max(filledPart, std::min(filledPart + groupRewardsSliderSpeed * Time::Delta(), reached));
    if (!league->CanClaimGroupReward()) return;
    const float place = float(league->CurrentGroupReward()->score) / float(MaxScore());
    if (filledPart < std::min(place, 1.f)) return;
    isClaiming = true;
    league->ClaimGroupReward({*this, [this] { isClaiming = false; }});
    UpdateGroupRewards();
}

void LeagueGroupRewards::OnInfoClick() {
    OpenPopupAsync<Popup_DizudaRiroGroupRewardInfo>(league->Look("Popup_DizudaRiroGroupRewardInfo"), {});
}

void LeagueGroupRewards::Describe(Fields& field) {
    Base::Describe(field);
    field("groupRewardsSliderWaitTime", groupRewardsSliderWaitTime);
    field("groupRewardsSliderSpeed", groupRewardsSliderSpeed);
    field("groupRewardsSlider", groupRewardsSlider);
    field("groupRewardsScore", groupRewardsScore);
    field("groupRewards", groupRewards);
    field("rewardMolde", rewardMolde);
    field("lastGroupRewardView", lastGroupRewardView);
    field("lastGroupRewardCollected", lastGroupRewardCollected);
    field.Call("OnInfoClick", &LeagueGroupRewards::OnInfoClick);
}

}  // namespace ObjectiveLeague
