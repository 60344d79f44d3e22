#pragma once

#include "economy/shop/ShopPackages.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Trinity {

struct TrinityEventPackage : MultiRewardHardCurrencyPackageV2 {
    void Describe(Fields& field);

    LanguageBasedInt defaultPrice;  // this and the next: in rials; used until the store has told the real prices
    LanguageBasedInt beforeDiscountPrice;
};

struct TrinityEventStep {
    void Describe(Fields& field);

    ResourceScenarioConfig stepScenario;        // a story that is played once the step is bought
    LanguageBasedString purchaseConditionText;  // shown while an earlier step has not been bought
    TrinityEventPackage stepPackage;
};

struct TrinityEventMetaData : BrisquelEventMetaData {
    using Steps = std::vector<TrinityEventStep>;

    bool InternalCanJoin() const override;  // while there is something to restore
    const Steps& StepsFor(bool isConverted) const { return isConverted ? convertedUserSteps : notConvertedUserSteps; }
    void Describe(Fields& field) override;

    bool shouldActivateForConvertedUsers = false;
    bool shouldActivateForNotConvertedUsers = false;
    LanguageBasedString eventTitle;
    LanguageBasedString eventDescription;
    ResourceScenarioConfig introScenario;  // a story that is played before the event first opens, or none
    Steps convertedUserSteps;              // for players who have ever bought something
    Steps notConvertedUserSteps;
};

// What the last step restores in the town; none when it restores nothing.
Ptr<const SelectableReward::MapItemRewardConfig> TargetOf(const TrinityEventMetaData::Steps& steps);

}  // namespace Trinity
