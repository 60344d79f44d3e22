#pragma once

#include <functional>
#include <typeinfo>
#include <vector>

#include "foundation/base/ConfigurationManager.h"

template <class T>
using ReplacePredicate = std::function<bool(const Configurer<T>& otherConfigurer)>;

// Several configurers of one type, run one after another. One that fails stops those after it.
template <class T>
class CompositeConfigurer : public Configurer<T> {
  public:
    void AddConfigurer(Configurer<T>& configurer) { configurers.emplace_back(configurer); }
    void RemoveConfigurer(const ReplacePredicate<T>& match) {
        std::erase_if(configurers, [&](const auto& configurer) { return !configurer || match(*configurer); });
    }

    void Configure(T& entity) override {
        for (const auto& configurer : configurers)
            if (configurer) configurer->Configure(entity);
    }
    void RegisterSelf(ConfigurationManager& manager) override { manager.Register<T>(*this); }

  private:
    std::vector<Ref<Configurer<T>>> configurers;
};

// Adds a configurer that runs after the existing ones. Those that the predicate matches are removed.
template <class T>
void RegisterAdditive(ConfigurationManager& manager, Configurer<T>& newConfigurer,
                      const ReplacePredicate<T>& replaceMatch) {
    Ptr<Configurer<T>> existing = manager.FindConfigurer<T>();
    if (!existing || replaceMatch(*existing)) {
        manager.Register(newConfigurer);
    } else if (auto composite = As<CompositeConfigurer<T>>(existing)) {
        composite->RemoveConfigurer(replaceMatch);
        composite->AddConfigurer(newConfigurer);
    } else {
        auto made = std::make_unique<CompositeConfigurer<T>>();
        made->AddConfigurer(*existing);
        made->AddConfigurer(newConfigurer);
        manager.Register<T>(std::move(made));
    }
}

// The same, but replaces only a configurer of exactly the same class. This lays a server's values over the authored
// ones.
template <class T>
void RegisterAdditiveOrReplace(ConfigurationManager& manager, Configurer<T>& newConfigurer) {
    const std::type_info& newClass = typeid(newConfigurer);
    RegisterAdditive<T>(manager, newConfigurer,
                        [&newClass](const Configurer<T>& other) { return typeid(other) == newClass; });
}
