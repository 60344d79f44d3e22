/*
 * Builds the analytics providers that the configuration names and then opens AnalyticsManager for
 * delivery. Each name is looked up among the known types and made into an IAnalyticsProvider,
 * which is handed over to the manager. The providers are registered before SetInitialized, because
 * that call gives out the buffered events at once.
 */
#include "analytics/AnalyticsInitializer.h"

#include <exception>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "foundation/base/GenericServiceFactory.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<AnalyticsSettings>, AuthoredConfiguration> named("AnalyticsConfigurer");

void AnalyticsInitializer::Initialize(Question<bool> isOnline) const {
    if (!settings.isEnabled) return;
    CreateAnalyticsProviders();
    AnalyticsManager::SetInitialized(std::move(isOnline));
}

void AnalyticsInitializer::CreateAnalyticsProviders() const {
    // The try block is the body of the loop, so a name that is unknown or can't be made is logged
    // and the next one is still tried.
    for (const std::string& name : settings.analyticsProviders) try {
            const Type* type = Types::All().Find(name);
            std::unique_ptr<IAnalyticsProvider> provider = type ? type->Make<IAnalyticsProvider>() : nullptr;
            if (!provider) ThrowCannotMake(type, TypeOf<IAnalyticsProvider>());
            AnalyticsManager::RegisterAnalyticsProvider(std::move(provider));
        } catch (const std::exception& failure) {
            DebugPro::LogException<AnalyticsLogTag>(
                fmt::format("Error In Creating Analytics : {} \n{}", name, failure.what()));
        }
}

void AnalyticsSettings::Describe(Fields& field) {
    field("isEnabled", isEnabled);
    field("analyticsProviders", analyticsProviders);
}
