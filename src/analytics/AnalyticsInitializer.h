#pragma once

#include <string>
#include <vector>

#include "foundation/base/Authored.h"
#include "kit/Question.h"

struct AnalyticsSettings {
    void Describe(Fields& field);

    bool isEnabled = false;
    std::vector<std::string> analyticsProviders;  // in the order in which they hear of events
};

// Starts analytics, with the providers that its configuration names. If the configuration switches it off, nothing is
// ever sent.
class AnalyticsInitializer {
  public:
    void Initialize(Question<bool> isOnline) const;

  private:
    void CreateAnalyticsProviders() const;

    const AnalyticsSettings settings = Authored<AnalyticsSettings>();
};
