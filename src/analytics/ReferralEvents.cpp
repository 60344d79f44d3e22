/*
 * Sets the parameters and the design event of a sharing result, from texts first copied into its
 * fields.
 */
#include "analytics/ReferralEvents.h"

AnalyticsData_Referral_SharingResult::AnalyticsData_Referral_SharingResult(bool succeeded, std::string_view segment,
                                                                           std::string_view channel)
    : ShareStatus(succeeded ? "Succeeded" : "Failed"), ShareSegmentName(segment), ShareChannelName(channel) {
    Set("wasSuccessful", succeeded);
    Set("shareSegmentName", ShareSegmentName);
    Set("shareChannelName", ShareChannelName);
    // A success from segment "A" through channel "sms" ends in "Succeeded:A:sms".
    AddDesignEvent("ReferralMarketing:ReferralSharingResult:" + ShareStatus + ':' + ShareSegmentName + ':' +
                   ShareChannelName);
}
