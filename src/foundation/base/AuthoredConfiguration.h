#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "foundation/base/ConfigurationManager.h"
#include "kit/Describe.h"

// A configurer whose fields are authored, in an asset.
class AuthoredConfiguration : public virtual Configurer<> {
  public:
    virtual void Describe(Fields& field) = 0;
};

// The usual shape of one, for one type or several:
//
//     class JoySystemConfigurer : public AuthoredConfigurer<JoySystem> {
//       public:
//         void Describe(Fields& field) override { field("maxJoy", maxJoy); }
//         void Configure(JoySystem& system) override { system.SetMaxJoy(maxJoy); }
template <class... Targets>
class AuthoredConfigurer : public AuthoredConfiguration, public Configurer<Targets>... {
  public:
    void RegisterSelf(ConfigurationManager& manager) override {
        (manager.Register(static_cast<Configurer<Targets>&>(*this)), ...);
    }
};

// All configurers of one folder of assets, each in a file of its own that names its kind under "$type". They register
// in the order of their files, so a later one for the same type takes the place of an earlier one.
class VornhalConfigurationMaster : public virtual Configurer<> {
  public:
    explicit VornhalConfigurationMaster(std::string_view folder);
    void RegisterSelf(ConfigurationManager& manager) override;

  private:
    std::vector<std::unique_ptr<AuthoredConfiguration>> authoredConfigurers;
};
