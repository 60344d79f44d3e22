#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "foundation/base/ConfigurationManager.h"
#include "kit/Describe.h"

// A configurer whose fields are read from an asset.
class AuthoredConfiguration : public virtual Configurer<> {
  public:
    virtual void Describe(Fields& field) = 0;
};

// The usual base of an authored configurer, for one type or several:
//
//     class JoySystemConfigurer : public AuthoredConfigurer<JoySystem> {
//       public:
//         void Describe(Fields& field) override { field("maxJoy", maxJoy); }
//         void Configure(JoySystem& system) override { system.SetMaxJoy(maxJoy); }
//         …
//     };
template <class... Targets>
class AuthoredConfigurer : public AuthoredConfiguration, public Configurer<Targets>... {
  public:
    void RegisterSelf(ConfigurationManager& manager) override {
        (manager.Register(static_cast<Configurer<Targets>&>(*this)), ...);
    }
};

// All configurers in one folder of assets. Each has its own file, which names its class under "$type". They register in
// the order of their files, so a later one replaces an earlier one for the same type.
class VornhalConfigurationMaster : public virtual Configurer<> {
  public:
    explicit VornhalConfigurationMaster(std::string_view folder);
    void RegisterSelf(ConfigurationManager& manager) override;

  private:
    std::vector<std::unique_ptr<AuthoredConfiguration>> authoredConfigurers;
};
