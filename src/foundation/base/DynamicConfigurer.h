#pragma once

#include <exception>
#include <fmt/format.h>
#include <vector>

#include "foundation/base/ConfigurationManager.h"
#include "kit/Delegate.h"
#include "kit/Log.h"

// A configurer made of actions. If one fails, that is logged and the others still run.
template <class T>
class DynamicConfigurer : public Configurer<T> {
  public:
    using ConfigAction = Delegate<T&>;
    void AddConfigAction(ConfigAction action) { configActions.push_back(std::move(action)); }

    void Configure(T& entity) override {
        for (std::size_t i = 0; i < configActions.size(); ++i) TryExecute(i, entity);
    }
    void RegisterSelf(ConfigurationManager& manager) override { manager.Register<T>(*this); }

  private:
    void TryExecute(std::size_t index, T& entity) {
        try {
            configActions[index](entity);
        } catch (const std::exception& failure) {
            LogError(fmt::format("Error executing config command {} on {} \n Reason: {}", index, TypeOf<T>().FullName(),
                                 failure.what()));
        }
    }

    std::vector<ConfigAction> configActions;
};
