#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/campaign/CampaignEventMetaData.h"

namespace Campaign {

// What is stored for a campaign, under its id.
struct CampaignProfiler {
    explicit CampaignProfiler(const CampaignEventMetaData& data) : key("Campaign_" + data.GetId()) {}

    const std::string key;
    const PersistentInt openedLinks{key + "_Attempts_To_Open_Link"};
};

}  // namespace Campaign
