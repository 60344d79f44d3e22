#include "foundation/base/ConfigurationManager.h"

#include <fmt/format.h>
#include <stdexcept>

Ptr<Configurer<>> ConfigurationManager::FindFor(const Type& target) const {
    auto found = configurers.find(&target);
    return found == configurers.end() ? nullptr : found->second.Get();
}

void ConfigurationManager::ThrowNotConfigured(const Type& target) {
    throw std::runtime_error(fmt::format("No configurer is registered for {}.", target.FullName()));
}
