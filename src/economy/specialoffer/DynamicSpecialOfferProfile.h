#pragma once

#include "foundation/base/PersistentTypes.h"
#include "server/PersistentServerTime.h"

// What the dynamic special offer knows of the player from one offer to the next. The offer itself keeps it.
struct DynamicSpecialOfferProfile {
    PersistentBool haveDynamicSpecialOffer{"haveDynamicSpecialOffer"};
    PersistentBool haveBoughtLastDynamicSpecialOffer{"haveBoughtSpecialOffer"};
    PersistentString dynamicSpecialOfferInPayment{"specialOfferSkuInPayment"};
    PersistentServerTime startTimeOfDynamicSpecialOffer{"timeFromLastDynamicSpecialOffer"};
    PersistentInt previousDynamicSpecialOfferIndex{"previousSpecialOfferIndex"};  // -1 before the first: Get(-1)
    PersistentBool wasLowCoinCauseOfPreviousDynamicSpecialOffer{"previousSpecialOfferLowCoinCause"};

    PersistentBool isLowCoinFlagSet{"lowCoinFlag"};
    PersistentServerTime timeOfLastLowCoin{"TimeSpentFromLastLowCoin"};
    PersistentBool isFirstOpenSet{"firstOpen"};
    PersistentServerTime timeOfFirstOpen{"timeFromFirstOpen"};
};
