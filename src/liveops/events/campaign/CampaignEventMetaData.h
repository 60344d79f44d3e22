#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/LanguageBasedValue.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Campaign {

struct CampaignEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;

    std::string configurationMasterPath;  // the folder of its look
    bool shouldOpenPopupInEachSession = false;
    LanguageBasedString title;
    LanguageBasedString description;
    std::string link;
    int maxAttemptsToEarnReward = 0;
    SelectableReward reward;  // for each of them
};

}  // namespace Campaign
