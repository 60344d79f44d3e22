#include "liveops/events/journeyoffer/JourneyOfferEventMetaData.h"

#include "economy/Reward.h"
#include "kit/ValueType.h"

namespace JourneyOffer {

JourneyOfferRewardDefinition JourneyOfferEventMetaData::DefinitionFor(bool isConvertedPlayer) const {
    if (isConvertedPlayer) return {journeyOfferConvertedSku, journeyOfferRewardBundleConvertedSteps};
    return {journeyOfferNotConvertedSku, journeyOfferRewardBundleNotConvertedSteps};
}

void JourneyOfferEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("journeyOfferConvertedSku", journeyOfferConvertedSku);
    field("journeyOfferNotConvertedSku", journeyOfferNotConvertedSku);
    field("journeyOfferRewardBundleConvertedSteps", journeyOfferRewardBundleConvertedSteps);
    field("journeyOfferRewardBundleNotConvertedSteps", journeyOfferRewardBundleNotConvertedSteps);
    field("heartRefill", heartRefill);
    field("shownCountPerDay", shownCountPerDay);
}

void JourneyOfferEventPackage::Apply() {
    for (const SelectableReward& prize : prizes) prize.GetReward()->Apply();
}

void JourneyOfferEventPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("offlinePrice", offlinePrice);
}

void JourneyOfferRewardBundleSteps::Describe(Fields& field) {
    field("rewardBundle", rewardBundle);
    field("winCount", winCount);
}

}  // namespace JourneyOffer
