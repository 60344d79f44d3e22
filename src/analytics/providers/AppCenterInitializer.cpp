/*
 * Passes one authored switch, off by default, to the crash service for both its analytics and its
 * crash reports, and does nothing on a device without that service.
 */
#include "analytics/providers/AppCenterInitializer.h"

#include "analytics/providers/AnalyticsClients.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

namespace {

struct AppCenterSettings {
    void Describe(Fields& field) { field("isEnabled", isEnabled); }
    bool isEnabled = false;
};
const Named<SettingsConfigurer<AppCenterSettings>, AuthoredConfiguration> named("AppCenterInitializerConfigurer");

}  // namespace

AppCenterInitializer::AppCenterInitializer() {
    if (!ServiceLocator::Has<CrashReportClient>()) return;
    CrashReportClient& client = ServiceLocator::Find<CrashReportClient>();
    const bool isEnabled = Authored<AppCenterSettings>().isEnabled;
    client.SetAnalyticsEnabled(isEnabled);
    client.SetCrashesEnabled(isEnabled);
    // Called whatever the switch says, after both settings have reached the client.
    client.ReportUnhandledExceptions();
}
