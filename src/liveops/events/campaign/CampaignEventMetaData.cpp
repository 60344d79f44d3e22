/*
 * Ties the names used in the campaign's configuration to its fields, after those of the base
 * class. A renamed field must keep its quoted name to match existing data.
 */
#include "liveops/events/campaign/CampaignEventMetaData.h"

#include "kit/ValueType.h"

namespace Campaign {

void CampaignEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("configurationMasterPath", configurationMasterPath);
    field("shouldOpenPopupInEachSession", shouldOpenPopupInEachSession);
    field("title", title);
    field("description", description);
    field("link", link);
    field("maxAttemptsToEarnReward", maxAttemptsToEarnReward);
    field("reward", reward);
}

}  // namespace Campaign
