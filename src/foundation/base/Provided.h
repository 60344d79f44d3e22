#pragma once

#include <concepts>
#include <utility>

#include "foundation/base/ServiceLocator.h"

// Holds a service and keeps it registered for as long as it lives. It takes one line in the struct of the feature that
// brings the service:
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
