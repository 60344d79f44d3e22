/*
 * Shows what one board gives: a single reward directly, or a chest for several, whose content
 * opens in a bubble on a tap. Setup builds this and may ask for a chest of another look, which
 * ReplaceChest puts in when it has been loaded. SetState marks the item as claimed, current or
 * still to come. The loaded chest may arrive after SetState, so it takes over the state that is
 * already shown.
 */
#include "liveops/events/treasuredig/GnomeTreasureRewardScrollItem.h"

#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/ValueType.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace TreasureDig {

const Named<GnomeTreasureRewardScrollItem, Base> named("GnomeTreasureRewardScrollItem");

void GnomeTreasureRewardScrollItem::Setup(const GnomeTreasureStepData& step) {
    while (singleRewardParent->ChildCount() > 0) singleRewardParent->ChildAt(0).DestroyNow();
    rewards = step.GetRewards();
    // The chest node stays even when it is hidden, because SetState uses it for single rewards
    // too.
    rewardBundle->GetNode().SetActive(rewards.size() > 1);
    GetNode().Get<Button>()->SetEnabled(rewards.size() > 1);  // otherwise a tap would click and do nothing
    if (rewards.size() == 1)
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::OnOverValue, *rewards.front(),
                                                               *singleRewardParent);
    else if (const std::string look = step.rewards.Look(); rewards.size() > 1 && !look.empty())
        ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(
            look, GetNode(), {*this, &GnomeTreasureRewardScrollItem::ReplaceChest});
}

// Replaces the usual chest by the one that was loaded.
void GnomeTreasureRewardScrollItem::ReplaceChest(Node& chest) {
    const Ptr<GnomeTreasureRewardBundlePresenter> loaded = chest.Get<GnomeTreasureRewardBundlePresenter>();
    // Without this script the loaded node could not show whether it was claimed, so it is thrown
    // away and the usual chest stays.
    if (!loaded) return chest.Destroy();
    Node& usual = rewardBundle->GetNode();
    // Position and order among the siblings are read while the usual chest still exists.
    chest.SetPosition(usual.Position());
    chest.SetIndex(usual.Index());
    usual.DestroyNow();
    rewardBundle = *loaded;
    // SetState may have run during loading. The overlay remembers its result.
    rewardBundle->UpdateClaimedState(claimedOverlay->IsActive());
}

void GnomeTreasureRewardScrollItem::SetState(ItemState state) {
    const bool isClaimed = state == ItemState::Claimed;
    claimedOverlay->SetActive(isClaimed);
    currentFrame->SetActive(state == ItemState::Current);
    rewardBundle->UpdateClaimedState(isClaimed);
    // Nothing is found when the rewards lie in the chest. Once claimed, a single reward is shown
    // without its count.
    if (const auto reward = singleRewardParent->Find<BaseRewardPresentation>(); reward && isClaimed)
        reward->HideCount();
    // Ends a fill that is still running, so that two motions don't pull at the same image.
    StopMotion(*wayFill);
    FillTo(*wayFill, isClaimed ? 1 : 0, 0.5f);
}

void GnomeTreasureRewardScrollItem::OnClick() {
    GameManager::Instance()->OpenPopup<Popup_RewardBubble>(GetNode(), rewards);
}

void GnomeTreasureRewardScrollItem::Describe(Fields& field) {
    Base::Describe(field);
    field("singleRewardParent", singleRewardParent);
    field("rewardBundle", rewardBundle);
    field("currentFrame", currentFrame);
    field("claimedOverlay", claimedOverlay);
    field("wayFill", wayFill);
    field.Call("OnClick", &GnomeTreasureRewardScrollItem::OnClick);
}

}  // namespace TreasureDig
