#pragma once

#include <map>
#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"

// Logins and tokens, readable by the player's account alone. Whoever empties the KeyValueStore empties this, too.
class SecretStore : public virtual Service {
  public:
    virtual std::string GetSecret(std::string_view key) const = 0;  // empty when there is none
    // Written as one: should the process end, there are all of them, or the former ones.
    virtual void SetSecrets(const std::map<std::string, std::string>& secrets) = 0;
    void SetSecret(std::string_view key, std::string_view secret) {
        SetSecrets({{std::string(key), std::string(secret)}});
    }
};
inline SecretStore& Secrets() { return ServiceLocator::Find<SecretStore>(); }
