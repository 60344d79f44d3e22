#pragma once

#include <functional>
#include <string>
#include <vector>

#include "foundation/base/AuthoredConfiguration.h"

// Starts analytics, with the providers that its configuration names. Where that switches it off nothing is ever sent.
class AnalyticsInitializer {
  public:
    AnalyticsInitializer();
    void Initialize(std::function<bool()> isOnline) const;

  private:
    friend class AnalyticsConfigurer;
    void CreateAnalyticsProviders() const;

    bool isEnabled = false;
    std::vector<std::string> analyticsProviders;
};

class AnalyticsConfigurer : public AuthoredConfigurer<AnalyticsInitializer> {
  public:
    void Describe(Fields& field) override;
    void Configure(AnalyticsInitializer& initializer) override;

  private:
    bool isEnabled = false;
    std::vector<std::string> analyticsProviders;  // in the order in which they hear of events
};
