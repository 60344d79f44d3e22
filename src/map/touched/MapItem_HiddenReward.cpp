/*
 * Gives the rewards of a hidden item after a tap and a message box. OnClick leads to the box, the
 * box calls Give, and Give passes the change of the stored claim along with the rewards.
 */
#include "map/touched/MapItem_HiddenReward.h"

#include <fmt/format.h>

#include "economy/RewardConversionUtility.h"
#include "kit/ValueType.h"
#include "map/items/MapItem_State.h"
#include "map/touched/Clickable.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

const Named<MapItem_HiddenReward, Base> named("MapItem_HiddenReward");

PersistentBool MapItem_HiddenReward::ClaimedValue() const {
    // Item 7 gives "HiddenReward_7_Is_Claimed"; the map is not part of the key.
    return PersistentBool(fmt::format("HiddenReward_{}_Is_Claimed", GetNode().FindAbove<MapItem_State>()->GetItemId()));
}

RewardList MapItem_HiddenReward::GetRewards() const { return RewardConversionUtility::GetRewards(rewards); }

void MapItem_HiddenReward::OnClick(const PointerEvent&) {
    if (IsRewardClaimed() || !Clickable::IsMapInFront()) return;
    Popup_ConfirmBox::Tell(Localized("Message/HiddenReward/FoundHiddenReward"), {*this, &MapItem_HiddenReward::Give});
}

void MapItem_HiddenReward::Give() {
    // Checked again, because time passes between the tap and the answer to the box.
    if (!IsRewardClaimed()) Rewards::Give(GetRewards(), {ClaimedValue().To(true)});
}

void MapItem_HiddenReward::Describe(Fields& field) {
    Base::Describe(field);
    field("rewards", rewards);
}
