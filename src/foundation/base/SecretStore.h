#pragma once

#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"

// Logins and tokens, readable by the player's account alone. Whoever empties the KeyValueStore empties this, too.
class SecretStore : public virtual Service {
  public:
    virtual std::string GetSecret(std::string_view key) const = 0;  // empty when there is none
    virtual void SetSecret(std::string_view key, std::string_view secret) = 0;
};
