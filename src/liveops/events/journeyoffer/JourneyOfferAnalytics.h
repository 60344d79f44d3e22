#pragma once

#include "analytics/AnalyticsDataBase.h"

namespace JourneyOffer {

// Whoever measures the game tells these apart by their classes and reads their fields.
struct AnalyticsData_JourneyOffer : AnalyticsDataBase {
    const bool IsConvertedPlayer;

  protected:
    AnalyticsData_JourneyOffer(bool isConvertedPlayer, const std::string& what) : IsConvertedPlayer(isConvertedPlayer) {
        AddDesignEvent(std::string("JourneyOffer:IsConverted_") + (isConvertedPlayer ? "True:" : "False:") + what);
    }
};

struct AnalyticsData_JourneyOfferEventActivation : AnalyticsData_JourneyOffer {
    explicit AnalyticsData_JourneyOfferEventActivation(bool isConvertedPlayer)
        : AnalyticsData_JourneyOffer(isConvertedPlayer, "EventActivation") {}
};
struct AnalyticsData_JourneyOfferPopupOpen : AnalyticsData_JourneyOffer {
    explicit AnalyticsData_JourneyOfferPopupOpen(bool isConvertedPlayer)
        : AnalyticsData_JourneyOffer(isConvertedPlayer, "PopupOpenFirstTime") {}
};
struct AnalyticsData_JourneyOfferPurchase : AnalyticsData_JourneyOffer {
    AnalyticsData_JourneyOfferPurchase(int stepPurchaseIndex, bool isConvertedPlayer)
        : AnalyticsData_JourneyOffer(isConvertedPlayer, "PackagePurchasedSteps:" + std::to_string(stepPurchaseIndex)),
          StepPurchaseIndex(stepPurchaseIndex) {}

    const int StepPurchaseIndex;  // how many steps were reached
};

}  // namespace JourneyOffer
