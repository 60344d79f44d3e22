#include "foundation/base/ServiceLocator.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>
#include <vector>

#include "kit/Type.h"

struct ServiceLocator::Registry {
    std::vector<Service*> services;
};

Service::~Service() {
    if (!ServiceLocator::registry) return;
    if (std::erase(ServiceLocator::registry->services, this) > 0) ++ServiceLocator::changes;
}

void ServiceLocator::Init() {
    if (!registry) registry = new Registry;
}

void ServiceLocator::Clear() {
    delete registry;
    registry = nullptr;
    ++changes;
}

void ServiceLocator::Register(Service& service) {
    if (!registry) throw std::logic_error("A service was registered before ServiceLocator::Init.");
    registry->services.push_back(&service);
    ++changes;
}

Service* ServiceLocator::Match(Test* test) {
    if (!registry) throw std::logic_error("A service was asked for before ServiceLocator::Init.");
    auto match = std::ranges::find_if(registry->services, [test](Service* service) { return test(*service); });
    return match == registry->services.end() ? nullptr : *match;
}

void ServiceLocator::Remove(Service* service) {
    registry->services.erase(std::ranges::find(registry->services, service));
    ++changes;
}

void ServiceLocator::ThrowNotFound(const std::type_info& type) {
    throw std::runtime_error(
        fmt::format("Service of type '{}' could not be found.", Types::All().Entry(type).FullName()));
}
