#pragma once

#include "kit/Living.h"

class ConfigurationManager;

template <class Target = void>
class Configurer;

template <>
class Configurer<void> : public virtual Living {
  public:
    // Registers itself for every type that it configures.
    virtual void RegisterSelf(ConfigurationManager& manager) = 0;
};

// Writes designer values into objects of one type. One configurer serves all of them, so it must keep nothing that
// belongs to a single object.
template <class Target>
class Configurer : public virtual Configurer<> {
  public:
    virtual void Configure(Target& entity) = 0;
};
