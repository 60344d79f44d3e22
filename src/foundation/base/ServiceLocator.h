#pragma once

#include <cstdint>
#include <typeinfo>

#include "kit/As.h"
#include "kit/Living.h"

// The marker of everything that can be registered. Inherit it virtually, so that an object of several services' kinds
// is one service. One that is destroyed leaves the registry by itself.
class Service : public virtual Living {
  public:
    ~Service() override;
};

// Where the subsystems find each other: by any type that a registered service is, its own class, a base or an
// interface. The earliest registered wins. It owns nothing.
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
    // Throws when there is none: test optional services with Has. Costs next to nothing, so nobody needs to keep it.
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
    // Puts the service at the end, after taking out the earliest T: with two of them, the other old one is found next.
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
        // What the last walk found holds until the registry changes.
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
