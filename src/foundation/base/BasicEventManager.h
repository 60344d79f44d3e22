#pragma once

#include <memory>
#include <vector>

#include "foundation/base/EventManager.h"
#include "kit/Ref.h"

class BasicEventManager : public EventManager {
  public:
    void Propagate(const GameEvent& event, Ptr<Living> sender = nullptr) override;
    void Register(EventListener& listener) override;
    void UnRegister(EventListener& listener) override;
    bool Has(const EventListener& listener) const override;
    void Clear() override;

  private:
    using Listeners = std::vector<Ref<EventListener>>;
    Listeners& ChangeableListeners();

    // Shared with the propagations under way: each goes through the listeners that there were when it began.
    std::shared_ptr<Listeners> listeners = std::make_shared<Listeners>();
};
