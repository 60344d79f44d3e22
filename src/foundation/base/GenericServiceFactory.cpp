#include "foundation/base/GenericServiceFactory.h"

#include <fmt/format.h>
#include <stdexcept>

#include "kit/Log.h"

void ThrowCannotMake(const Type* type, const Type& wanted) {
    throw std::runtime_error(type ? fmt::format("{} cannot be made as a {}.", type->FullName(), wanted.FullName())
                                  : fmt::format("The configuration names no known kind of {}.", wanted.FullName()));
}

void LogFallback(const Type& wanted, std::string_view reason) {
    LogError(fmt::format("The configured {} is replaced by its fallback: {}", wanted.FullName(), reason));
}
