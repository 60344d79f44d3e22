#pragma once

#include "economy/shop/OpenPayments.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/events/journeyoffer/JourneyOfferEventMetaData.h"

namespace JourneyOffer {

// What is stored for an offer, under its id.
struct JourneyOfferProfiler {
    explicit JourneyOfferProfiler(const JourneyOfferEventMetaData& data) : key("JourneyOffer_" + data.GetId()) {}

    const std::string key;
    const std::string isConvertedKey{key + "_JourneyOffer_Is_Converted_User"};
    const PersistentInt wins{key + "_Win_GamePlay_Count"};
    const PersistentInt shownWins{key + "_JourneyOffer_Win_Shown_Count"};  // when the popup last opened
    const OpenPayments inPayment{key + "_JourneyOffer_InPayment"};
    const PersistentBool isBought{key + "_JourneyOffer_IsBought"};
};

}  // namespace JourneyOffer
