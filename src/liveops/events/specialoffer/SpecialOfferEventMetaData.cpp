/*
 * Decides who may join a special offer and where its templates are found, and names the fields of
 * its data. The Describe methods of derived types call their base first, so inherited fields are
 * included.
 */
#include "liveops/events/specialoffer/SpecialOfferEventMetaData.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "liveops/events/common/OwnPath.h"

namespace SpecialOffer {

std::string BrisquelAssetReference::Path() const {
    // The template that came with the game wins, and the guid is used only if its path is empty.
    // Either one is passed to OwnPath together with the same folder.
    const std::string& shipped = resourcesAssetReference.resourcePath;
    return OwnPath("liveops/specialoffer", shipped.empty() ? fetchableAssetReference.guid : shipped);
}

bool SpecialOfferEventMetaData::InternalCanJoin() const {
    const GameProfiler& player = Profile();
    const auto& [start, end] = joinConditions.coinRange;
    // With a minLevel of 10, having unlocked level 9 is enough. With coins from 100 to 500, a
    // player with 500 may join and one with 501 may not.
    return player.LastUnlockedLevel() >= joinConditions.minLevel - 1 && player.CoinCount() >= start &&
           player.CoinCount() <= end;
}

void SpecialOfferEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("eventTitle", eventTitle);
    field("joinConditions", joinConditions);
    field("packages", packages);
    field("menuIconAssetReference", menuIconAssetReference);
    field("shopPopupAssetReference", shopPopupAssetReference);
}

void SpecialOfferEventMetaData::JoinConditionsData::Describe(Fields& field) {
    field("minLevel", minLevel);
    field("coinRange", coinRange);
}

void SpecialOfferEventMetaData::RangeData::Describe(Fields& field) {
    field("start", start);
    field("end", end);
}

void SpecialOfferEventPackage::Describe(Fields& field) {
    MultiRewardHardCurrencyPackageV2::Describe(field);
    field("canPurchaseMultipleTime", canPurchaseMultipleTime);
}

void BrisquelAssetReference::Describe(Fields& field) {
    field("fetchableAssetReference", fetchableAssetReference);
    field("resourcesAssetReference", resourcesAssetReference);
}

}  // namespace SpecialOffer
