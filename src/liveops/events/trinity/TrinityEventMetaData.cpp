/*
 * Decides whether a player can join the event and names the fields of its data. Joining depends on
 * TargetOf, which the controller also asks before it begins.
 */
#include "liveops/events/trinity/TrinityEventMetaData.h"

#include "economy/GameProfiler.h"
#include "economy/MapItemValues.h"
#include "kit/ValueType.h"

namespace Trinity {

// Takes the last config of the last reward of the last step. The result points into steps, so it
// is valid only as long as they are.
Ptr<const SelectableReward::MapItemRewardConfig> TargetOf(const TrinityEventMetaData::Steps& steps) {
    if (steps.empty() || steps.back().stepPackage.rewards.empty()) return nullptr;
    const auto& items = steps.back().stepPackage.rewards.back().mapItemRewardConfigs;
    return items.empty() ? nullptr : &items.back();
}

bool TrinityEventMetaData::InternalCanJoin() const {
    const bool isConverted = Profile().PurchaseCount() > 0;
    const auto target = TargetOf(StepsFor(isConverted));
    // With a targetStateIndex of 2, an item in state 1 lets the player join, while state 2 or
    // higher leaves nothing to restore.
    if (!target || MapItemValues::State(target->mapId, target->mapItemId).Get(-1) >= target->targetStateIndex)
        return false;
    return isConverted ? shouldActivateForConvertedUsers : shouldActivateForNotConvertedUsers;
}

void TrinityEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("shouldActivateForConvertedUsers", shouldActivateForConvertedUsers);
    field("shouldActivateForNotConvertedUsers", shouldActivateForNotConvertedUsers);
    field("eventTitle", eventTitle);
    field("eventDescription", eventDescription);
    field("introScenario", introScenario);
    // The controller's error messages quote the names of both step lists, so renaming one means
    // changing it there too.
    field("convertedUserSteps", convertedUserSteps);
    field("notConvertedUserSteps", notConvertedUserSteps);
}

void TrinityEventStep::Describe(Fields& field) {
    field("stepScenario", stepScenario);
    field("purchaseConditionText", purchaseConditionText);
    field("stepPackage", stepPackage);
}

void TrinityEventPackage::Describe(Fields& field) {
    MultiRewardHardCurrencyPackageV2::Describe(field);
    field("defaultPrice", defaultPrice);
    field("beforeDiscountPrice", beforeDiscountPrice);
}

}  // namespace Trinity
