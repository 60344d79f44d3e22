#include "foundation/base/AuthoredConfiguration.h"

#include "foundation/base/AssetReader.h"

VornhalConfigurationMaster::VornhalConfigurationMaster(std::string_view folder) {
    for (const std::string& path : ServiceLocator::Find<AssetReader>().List(folder))
        if (auto configurer = Load<AuthoredConfiguration>(path)) authoredConfigurers.push_back(std::move(configurer));
}

void VornhalConfigurationMaster::RegisterSelf(ConfigurationManager& manager) {
    for (const auto& configurer : authoredConfigurers) configurer->RegisterSelf(manager);
}
