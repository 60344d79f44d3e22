#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "foundation/base/AuthoredConfiguration.h"
#include "kit/Type.h"

[[noreturn]] void ThrowCannotMake(const Type* type, const Type& wanted);
void LogFallback(const Type& wanted, std::string_view reason);

// Makes a service of the class that its configuration names, or of the fallback class when that fails.
template <class T>
class GenericServiceFactory {
  public:
    GenericServiceFactory() { ServiceLocator::Find<ConfigurationManager>().Configure(*this); }
    virtual ~GenericServiceFactory() = default;

    void SetTypes(const Type* target, const Type* fallback) {
        targetType = target;
        fallbackType = fallback;
    }
    std::unique_ptr<T> Create() {
        try {
            return CreateFrom(targetType);
        } catch (const std::exception& failure) {
            LogFallback(TypeOf<T>(), failure.what());
            return CreateFrom(fallbackType);
        }
    }

  protected:
    virtual std::unique_ptr<T> CreateFrom(const Type* type) {
        std::unique_ptr<T> made = type ? type->Make<T>() : nullptr;
        if (!made) ThrowCannotMake(type, TypeOf<T>());
        return made;
    }

  private:
    const Type* targetType = nullptr;
    const Type* fallbackType = nullptr;
};

// Names both classes. An unknown name counts as none.
template <class T>
class GenericServiceFactoryConfigurer : public AuthoredConfigurer<GenericServiceFactory<T>> {
  public:
    void Describe(Fields& field) override {
        field("targetType", targetType);
        field("fallbackType", fallbackType);
    }
    void Configure(GenericServiceFactory<T>& factory) override {
        factory.SetTypes(Types::All().Find(targetType), Types::All().Find(fallbackType));
    }

  private:
    std::string targetType;
    std::string fallbackType;
};
