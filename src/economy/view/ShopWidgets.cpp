/*
 * Fills two small parts of the shop, one with a reward's amount and one with a tap handler. Their
 * fields are bound through Describe, and Setup then supplies what changes.
 */
#include "economy/view/ShopWidgets.h"

#include "economy/Reward.h"
#include "kit/Numbers.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Utilities.h"

const Named<BundleRewardPresentationController, Base> namedBundleRewardPresentationController(
    "Zoror3.Presentation.BundleRewardPresentationController");
const Named<ShopMoreItem, Base> namedShopMoreItem("Zoror3.Presentation.ShopMoreItem");

// Looks the kind up by its name on each call, so the stored text must match a registered name
// exactly.
const Type* BundleRewardPresentationController::RewardType() const { return Types::All().Find(rewardType); }

void BundleRewardPresentationController::Setup(const Reward& reward) {
    // Empty for rewards of other kinds, which show their count instead of a duration.
    const Ptr<const InfiniteReward> lasting = As<InfiniteReward>(reward);
    rewardCountText->SetText(lasting ? Quorvix::Utilities::GetLocalizedFormattedTime(lasting->DurationTime())
                                     : GroupedText(std::int64_t{reward.count}));
}

void BundleRewardPresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("rewardType", rewardType);
    field("rewardCountText", rewardCountText);
}

void ShopMoreItem::Setup(Delegate<> onMoreButtonClicked) { moreButton->Clicked.Add(std::move(onMoreButtonClicked)); }

void ShopMoreItem::Describe(Fields& field) {
    Base::Describe(field);
    field("moreButton", moreButton);
    field("animator", animator);
}
