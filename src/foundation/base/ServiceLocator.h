#pragma once

#include <cstdint>
#include <typeinfo>

#include "kit/As.h"
#include "kit/Living.h"

// The base of everything that can be registered. Inherit it virtually, so that an object that is several kinds of
// service is still one service. A service that is destroyed leaves the registry by itself.
class Service : public virtual Living {
  public:
    ~Service() override;
};

// Where the subsystems find each other. A service is found by its own class, by a base or by an interface; if several
// match, the one that was registered first. The locator owns nothing.
class ServiceLocator {
  public:
    ServiceLocator() = delete;

    static void Init();  // keeps the registry and its services if it is there already
    static bool IsInited() { return registry != nullptr; }
    static void Clear();

    static void Register(Service& service);

    template <class T>
    static bool Has() {
        return Look<T>() != nullptr;
    }
    // Throws when there is none, so test for optional services with Has. It costs next to nothing, so there is no need
    // to keep the result.
    template <class T>
    static T& Find() {
        T* found = Look<T>();
        if (!found) [[unlikely]]
            ThrowNotFound(typeid(T));
        return *found;
    }
    template <class T>
    static void UnRegister() {
        Find<T>();
        Remove(Match(&IsA<T>));
    }
    // Removes the earliest T and registers the service behind all others. If there was a second T, that one is found
    // from now on.
    template <class T>
    static void Replace(T& service) {
        if (Has<T>()) UnRegister<T>();
        Register(service);
    }

  private:
    friend class Service;
    struct Registry;
    using Test = bool(Service&);

    template <class T>
    static T* Look() {
        // The result of the last search holds until the registry changes.
        static constinit T* found = nullptr;
        static constinit std::uint64_t foundAt = 0;
        if (foundAt == changes) return found;
        Service* match = Match(&IsA<T>);
        if (!match) return nullptr;
        found = As<T>(match).Get();
        foundAt = changes;
        return found;
    }
    template <class T>
    static bool IsA(Service& service) {
        return bool(As<T>(service));
    }

    static Service* Match(Test* test);
    static void Remove(Service* service);
    [[noreturn]] static void ThrowNotFound(const std::type_info& type);

    static constinit inline Registry* registry = nullptr;
    static constinit inline std::uint64_t changes = 1;
};
