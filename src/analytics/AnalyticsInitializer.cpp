#include "analytics/AnalyticsInitializer.h"

#include <exception>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "foundation/base/GenericServiceFactory.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<AnalyticsConfigurer, AuthoredConfiguration> named("AnalyticsConfigurer");

AnalyticsInitializer::AnalyticsInitializer() { ServiceLocator::Find<ConfigurationManager>().Configure(*this); }

void AnalyticsInitializer::Initialize(std::function<bool()> isOnline) const {
    if (!isEnabled) return;
    CreateAnalyticsProviders();
    AnalyticsManager::SetInitialized(std::move(isOnline));
}

void AnalyticsInitializer::CreateAnalyticsProviders() const {
    for (const std::string& name : analyticsProviders) try {
            const Type* type = Types::All().Find(name);
            std::unique_ptr<IAnalyticsProvider> provider = type ? type->Make<IAnalyticsProvider>() : nullptr;
            if (!provider) ThrowCannotMake(type, TypeOf<IAnalyticsProvider>());
            AnalyticsManager::RegisterAnalyticsProvider(std::move(provider));
        } catch (const std::exception& failure) {
            DebugPro::LogException<AnalyticsLogTag>(
                fmt::format("Error In Creating Analytics : {} \n{}", name, failure.what()));
        }
}

void AnalyticsConfigurer::Describe(Fields& field) {
    field("isEnabled", isEnabled);
    field("analyticsProviders", analyticsProviders);
}

void AnalyticsConfigurer::Configure(AnalyticsInitializer& initializer) {
    initializer.isEnabled = isEnabled;
    initializer.analyticsProviders = analyticsProviders;
}
