/*
 * Lets a player into the event according to whether he has ever paid, and names the fields through
 * which the event and its packages are described. A package leaves all reward work to its bundle:
 * one method applies the reward, another splits it into a list.
 */
#include "liveops/events/endlesstreasure/EndlessTreasureEventMetaData.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"

namespace EndlessTreasure {

bool EndlessTreasureEventMetaData::InternalCanJoin() const {
    // One purchase is enough: with a count of 1 only the converted switch is read, with 0 only the
    // other.
    return Profile().PurchaseCount() > 0 ? shouldActivateForConvertedUser : shouldActivateForNotConvertedUser;
}

void EndlessTreasureEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("eventTitle", eventTitle);
    field("eventDescription", eventDescription);
    field("shouldActivateForConvertedUser", shouldActivateForConvertedUser);
    field("shouldActivateForNotConvertedUser", shouldActivateForNotConvertedUser);
    field("introCountPerDay", introCountPerDay);
    field("shownPackageCount", shownPackageCount);
    field("packages", packages);
    field("convertedUserPackages", convertedUserPackages);
}

void EndlessTreasureEventPackage::Apply() { rewardBundle.GetReward()->Apply(); }

RewardList EndlessTreasureEventPackage::Rewards() const { return rewardBundle.GetReward()->Decompose(); }

void EndlessTreasureEventPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("defaultPrice", defaultPrice);
    field("rewardBundle", rewardBundle);
}

}  // namespace EndlessTreasure
