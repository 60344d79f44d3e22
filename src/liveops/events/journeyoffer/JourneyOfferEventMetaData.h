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
    LanguageBasedString offlinePrice;  // for as long as the store has not told the true one

    void Apply() override {}  // the coins are counted when it is bought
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
    bool heartRefill = false;  // lives are part of it for who lacks some
    int shownCountPerDay = 0;
};

}  // namespace JourneyOffer
