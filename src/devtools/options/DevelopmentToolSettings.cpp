#include "devtools/options/DevelopmentToolSettings.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<DevelopmentToolSettings>, AuthoredConfiguration> named(
    "Zoror3.Data.Configuration.DevlopmentToolsConfigurer");

bool DevelopmentToolSettings::AreToolsEnabled() {
    return ServiceLocator::Find<ConfigurationManager>().Contains<DevelopmentToolSettings>() &&
           Authored<DevelopmentToolSettings>().isEnabled;
}

void DevelopmentToolSettings::Describe(Fields& field) { field("isEnabled", isEnabled); }
