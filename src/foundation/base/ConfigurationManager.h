#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "foundation/base/Configurer.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Ref.h"
#include "kit/Type.h"

// Gives objects their designer values. Most objects ask for them in their own constructors:
//
//     ServiceLocator::Find<ConfigurationManager>().Configure(*this);
//
// There is one configurer for each type. What counts is the type in the call, not the object's real class, so a derived
// class that is configured like its base calls Configure<Base>(*this).
class ConfigurationManager : public virtual Service {
  public:
    // Replaces an earlier configurer for the same type.
    template <class T>
    void Register(Configurer<T>& configurer) {
        configurers[&TypeOf<T>()] = configurer;
    }
    // The same, but also owns the configurer.
    template <class T>
    void Register(std::unique_ptr<Configurer<T>> configurer) {
        Register(*configurer);
        ownedConfigurers.push_back(std::move(configurer));
    }

    template <class T>
    Ptr<Configurer<T>> FindConfigurer() const {
        return As<Configurer<T>>(FindFor(TypeOf<T>()));
    }
    template <class T>
    bool Contains() const {
        return bool(FindConfigurer<T>());
    }
    template <class T>
    Ptr<Configurer<T>> RemoveConfigurer() {
        Ptr<Configurer<T>> found = FindConfigurer<T>();
        configurers.erase(&TypeOf<T>());
        return found;
    }

    // Throws when nothing is registered for T.
    template <class T>
    void Configure(T& target) {
        Ptr<Configurer<T>> configurer = FindConfigurer<T>();
        if (!configurer) ThrowNotConfigured(TypeOf<T>());
        configurer->Configure(target);
    }

  private:
    Ptr<Configurer<>> FindFor(const Type& target) const;
    [[noreturn]] static void ThrowNotConfigured(const Type& target);

    std::unordered_map<const Type*, Ref<Configurer<>>> configurers;
    std::vector<std::unique_ptr<Configurer<>>> ownedConfigurers;
};
