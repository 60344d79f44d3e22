#pragma once

#include <concepts>
#include <utility>

#include "foundation/base/ServiceLocator.h"

// A service that others find for as long as this lives: one line in the struct of the feature that brings it.
//
//     Provided<TimeManager> time;
template <std::derived_from<Service> T>
class Provided {
  public:
    template <class... Args>
    explicit Provided(Args&&... args) : service(std::forward<Args>(args)...) {
        ServiceLocator::Register(service);
    }
    Provided(const Provided&) = delete;
    Provided& operator=(const Provided&) = delete;

    T& operator*() { return service; }
    T* operator->() { return &service; }

  private:
    T service;
};
