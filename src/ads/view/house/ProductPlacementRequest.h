/*
 * Gives a request for a house advert its terms: the place, the outcome, the reason for a failure,
 * and the analytics event made from them. A result can be tested like a bool, and only Success is
 * true.
 */
#pragma once

#include <string>

#include "analytics/AnalyticsDataBase.h"

// Where the maker's own adverts are shown.
enum class ProductPlacementFormat { Splash = 0, Banner = 1, PopUp = 2, PopUpButton = 3, InterstitialAudio = 4 };

enum class ProductPlacementOutcome { Success = 0, NoInventory = 1, Disabled = 2, Failure = 3 };

enum class ProductPlacementFailureReason { None = 0, NotReady = 1, InvalidPresentation = 2, ProviderError = 3 };

// A default result is a success without a reason. Naming just the outcome, as in {NoInventory},
// leaves the reason at None.
struct ProductPlacementResult {
    ProductPlacementOutcome Outcome = ProductPlacementOutcome::Success;
    ProductPlacementFailureReason FailureReason = ProductPlacementFailureReason::None;

    explicit operator bool() const { return Outcome == ProductPlacementOutcome::Success; }
};

// How a request went: "ProductPlacement:RequestFinished:Banner:Success:TasksTabBanner".
struct AnalyticsData_ProductPlacement : AnalyticsDataBase {
    AnalyticsData_ProductPlacement(std::string_view fact, ProductPlacementFormat format, std::string_view placementId,
                                   const ProductPlacementResult* result = nullptr);
};
