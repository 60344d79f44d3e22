#pragma once

#include "foundation/base/AuthoredConfiguration.h"

// Designer values are a described struct beside its only reader:
//
//     const Named<SettingsConfigurer<BoosterSettings>, AuthoredConfiguration> named("BoosterManagerConfigurer");
//     const BoosterSettings settings = Authored<BoosterSettings>();
//
// They stand in an asset that names them under "$type". What is registered later for the same struct, for a cohort or
// by a command, takes their place.
template <Described Settings>
class SettingsConfigurer : public AuthoredConfigurer<Settings> {
  public:
    void Describe(Fields& field) override { settings.Describe(field); }
    void Configure(Settings& entity) override { entity = settings; }

  private:
    Settings settings;
};

// Throws when nobody has authored any.
template <Described Settings>
Settings Authored() {
    Settings settings;
    ServiceLocator::Find<ConfigurationManager>().Configure(settings);
    return settings;
}
