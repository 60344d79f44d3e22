#include "liveops/events/treasuredig/GnomeTreasureRewardScrollItem.h"

#include <cmath>

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace TreasureDig {

const Named<GnomeTreasureRewardScrollItem, Base> named("GnomeTreasureRewardScrollItem");

void GnomeTreasureRewardScrollItem::Setup(RewardList newRewards, bool leadsToTheLeft) {
    const float toNext = std::abs(way->Position().x);
    way->SetPosition({leadsToTheLeft ? -toNext : toNext, way->Position().y});
    way->SetAngle(leadsToTheLeft ? 180 : 0);  // it is filled that way, too
    while (singleRewardParent->ChildCount() > 0) singleRewardParent->ChildAt(0).DestroyNow();
    rewards = std::move(newRewards);
    rewardBundle->GetNode().SetActive(rewards.size() > 1);
    if (rewards.size() == 1)
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::OnOverValue, *rewards.front(),
                                                               *singleRewardParent);
}

void GnomeTreasureRewardScrollItem::SetState(ItemState state) {
    const bool isClaimed = state == ItemState::Claimed;
    claimedOverlay->SetActive(isClaimed);
    currentFrame->SetActive(state == ItemState::Current);
    rewardBundle->SetSprite(isClaimed ? "events/treasure-dig-prize-open" : "events/treasure-dig-prize");
    if (const auto reward = singleRewardParent->Find<BaseRewardPresentation>(); reward && isClaimed)
        reward->HideCount();
    StopMotion(*wayFill);
    FillTo(*wayFill, isClaimed ? 1 : 0, 0.5f);
}

void GnomeTreasureRewardScrollItem::OnClick() {
    if (rewards.size() > 1) GameManager::Instance()->OpenPopup<Popup_RewardBubble>(GetNode(), rewards);
}

void GnomeTreasureRewardScrollItem::Describe(Fields& field) {
    Base::Describe(field);
    field("singleRewardParent", singleRewardParent);
    field("rewardBundle", rewardBundle);
    field("currentFrame", currentFrame);
    field("claimedOverlay", claimedOverlay);
    field("way", way);
    field("wayFill", wayFill);
    field.Call("OnClick", &GnomeTreasureRewardScrollItem::OnClick);
}

}  // namespace TreasureDig
