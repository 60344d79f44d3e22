#pragma once

#include <vector>

#include "economy/SelectableReward.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace JourneyOffer {

struct JourneyOfferRewardBundleSteps {
    SelectableReward rewardBundle;  // only its count, in coins
    int winCount = 0;

    void Describe(Fields& field);
};

struct JourneyOfferEventPackage : HardCurrencyPackage {
    LanguageBasedString offlinePrice;  // shown until the store has told the real price

    // What it holds, filled in when it is bought. Not part of the data.
    int reachedSteps = 0;
    std::vector<SelectableReward> prizes;

    void Apply() override;
    void Describe(Fields& field);
};

// What is sold to one player.
struct JourneyOfferRewardDefinition {
    const JourneyOfferEventPackage& package;
    const std::vector<JourneyOfferRewardBundleSteps>& steps;  // by rising wins
};

struct JourneyOfferEventMetaData : BrisquelEventMetaData {
    JourneyOfferRewardDefinition DefinitionFor(bool isConvertedPlayer) const;
    void Describe(Fields& field) override;

    JourneyOfferEventPackage journeyOfferConvertedSku;
    JourneyOfferEventPackage journeyOfferNotConvertedSku;
    std::vector<JourneyOfferRewardBundleSteps> journeyOfferRewardBundleConvertedSteps;
    std::vector<JourneyOfferRewardBundleSteps> journeyOfferRewardBundleNotConvertedSteps;
    bool heartRefill = false;  // it also refills the lives of a player who lacks some
    int shownCountPerDay = 0;
};

}  // namespace JourneyOffer
