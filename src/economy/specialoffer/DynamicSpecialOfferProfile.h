#pragma once

#include "economy/shop/OpenPayments.h"
#include "server/PersistentServerTime.h"

// What is stored about the player from one dynamic special offer to the next.
struct DynamicSpecialOfferProfile {
    PersistentBool haveDynamicSpecialOffer{"haveDynamicSpecialOffer"};
    PersistentBool haveBoughtLastDynamicSpecialOffer{"haveBoughtSpecialOffer"};
    OpenPayments dynamicSpecialOfferInPayment{"specialOfferSkuInPayment"};
    PersistentServerTime startTimeOfDynamicSpecialOffer{"timeFromLastDynamicSpecialOffer"};
    PersistentInt previousDynamicSpecialOfferIndex{"previousSpecialOfferIndex"};  // -1 before the first: Get(-1)
    PersistentBool wasLowCoinCauseOfPreviousDynamicSpecialOffer{"previousSpecialOfferLowCoinCause"};

    PersistentBool isLowCoinFlagSet{"lowCoinFlag"};
    PersistentServerTime timeOfLastLowCoin{"TimeSpentFromLastLowCoin"};
    PersistentBool isFirstOpenSet{"firstOpen"};
    PersistentServerTime timeOfFirstOpen{"timeFromFirstOpen"};
};
