#pragma once

#include <functional>
#include <string>
#include <vector>

#include "foundation/base/EventManager.h"
#include "kit/Type.h"

// Records every event on the event bus. Types() lists what happened; with On() a test looks into events as they come.
class RecordedEvents : public EventListener {
  public:
    const std::vector<const Type*>& Types() const { return types; }

    template <class T>
    std::size_t Count() const {
        std::size_t count = 0;
        for (const Type* type : types) count += *type == TypeOf<T>();
        return count;
    }
    template <class T>
    void On(std::function<void(const T&)> look) {
        looks.push_back([look](const GameEvent& event) {
            if (auto match = As<T>(event)) look(*match);
        });
    }

    void OnEvent(const GameEvent& event, Ptr<Living>) override {
        types.push_back(&TypeOf(event));
        for (const auto& look : looks) look(event);
    }

  private:
    std::vector<const Type*> types;
    std::vector<std::function<void(const GameEvent&)>> looks;
};
