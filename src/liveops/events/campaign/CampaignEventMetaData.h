#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/LanguageBasedValue.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Campaign {

struct CampaignEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;

    std::string configurationMasterPath;  // the folder of its templates
    bool shouldOpenPopupInEachSession = false;
    LanguageBasedString title;
    LanguageBasedString description;
    std::string link;
    int maxAttemptsToEarnReward = 0;
    SelectableReward reward;  // for each rewarded tap
};

}  // namespace Campaign
