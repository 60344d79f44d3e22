/*
 * Adds the analytics types to the given registry, each under a fixed text name and paired with a
 * second type.
 */
#include "analytics/RegisterAnalyticsTypes.h"

#include "analytics/AnalyticsInitializer.h"
#include "analytics/LogAnalyticsDataProvider.h"
#include "kit/Type.h"

void RegisterAnalyticsTypes(Types& types) {
    types.Add<AnalyticsLogTag, LogTag>("Zoror3.Utility.BrisquelLogging.AnalyticsLogTag");
    types.Add<AnalyticsConfigurer, AuthoredConfiguration>("AnalyticsConfigurer");
    types.Add<LogAnalyticsDataProvider, IAnalyticsProvider>("LogAnalyticsDataProvider");
}
