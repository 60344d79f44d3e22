#pragma once

#include "economy/SelectableReward.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace EndlessTreasure {

struct EndlessTreasureEventPackage : HardCurrencyPackage {
    void Apply() override;
    void Describe(Fields& field);

    RewardList Rewards() const;  // new ones with each call

    LanguageBasedInt defaultPrice;  // in rials; shown until the store has told the real price
    SelectableRewardBundle rewardBundle;
};

struct EndlessTreasureEventMetaData : BrisquelEventMetaData {
    bool InternalCanJoin() const override;
    const std::vector<EndlessTreasureEventPackage>& ChainFor(bool isConvertedUser) const {
        return isConvertedUser ? convertedUserPackages : packages;
    }
    void Describe(Fields& field) override;

    LanguageBasedString eventTitle;
    LanguageBasedString eventDescription;
    bool shouldActivateForConvertedUser = false;
    bool shouldActivateForNotConvertedUser = false;
    int introCountPerDay = 0;
    int shownPackageCount = 0;
    std::vector<EndlessTreasureEventPackage> packages;
    std::vector<EndlessTreasureEventPackage> convertedUserPackages;  // for players who have ever bought something
};

}  // namespace EndlessTreasure
