#pragma once

#include <map>
#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"

// Logins and tokens, readable only by the player's account on the device. Emptying the KeyValueStore empties this, too.
class SecretStore : public virtual Service {
  public:
    virtual std::string GetSecret(std::string_view key) const = 0;  // empty when there is none
    // Writes them as one: if the process ends meanwhile, either all of them are stored or the former ones stay.
    virtual void SetSecrets(const std::map<std::string, std::string>& secrets) = 0;
    void SetSecret(std::string_view key, std::string_view secret) {
        SetSecrets({{std::string(key), std::string(secret)}});
    }
};
inline SecretStore& Secrets() { return ServiceLocator::Find<SecretStore>(); }
