#pragma once

#include "economy/shop/OpenPayments.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/events/doublecoin/DoubleCoinEventMetaData.h"

namespace DoubleCoin {

// What is stored for the event, under its id.
struct DoubleCoinProfiler {
    explicit DoubleCoinProfiler(const DoubleCoinEventMetaData& data) : key(data.GetId()) {}

    const std::string key;
    const PersistentBool isConverted{key + "Main_isConverted"};  // as it was when the event began
    const PersistentBool isInitialized{key + "MainisInitialized"};
    const PersistentInt leftUsage{key + "MainleftUsage"};
    const OpenPayments inPayment{key + "MainInPayment"};  // the packages that are to bring more
    const std::string introShownKey{key + "Intro_isShowed"};
    const PersistentBool isEndShown{key + "Finish_isShowed"};
};

}  // namespace DoubleCoin
