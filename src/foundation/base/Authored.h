#pragma once

#include "foundation/base/AuthoredConfiguration.h"

// Designer values are a described struct, which stands beside the only code that reads it:
//
//     const Named<SettingsConfigurer<BoosterSettings>, AuthoredConfiguration> named("BoosterManagerConfigurer");
//     const BoosterSettings settings = Authored<BoosterSettings>();
//
// The values themselves are in an asset, which names the configurer under "$type". A configurer that is registered
// later for the same struct, for a cohort or by a command, replaces them.
template <Described Settings>
class SettingsConfigurer : public AuthoredConfigurer<Settings> {
  public:
    void Describe(Fields& field) override { settings.Describe(field); }
    void Configure(Settings& entity) override { entity = settings; }

  private:
    Settings settings;
};

// Throws when no values are registered for Settings.
template <Described Settings>
Settings Authored() {
    Settings settings;
    ServiceLocator::Find<ConfigurationManager>().Configure(settings);
    return settings;
}
