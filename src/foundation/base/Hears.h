#pragma once

#include "foundation/base/EventManager.h"
#include "kit/Delegate.h"

// Hears one kind of event for its owner, for as long as both live. As members they say what a class listens to:
//
//     Hears<LevelEndedEvent> levelEnded{*this, &LevelReservedRewardsHandler::OnLevelEnded};
template <class Event>
class Hears final : public EventListener {
  public:
    template <class Owner, class Class>
    Hears(Owner& owner, void (Class::*method)(const Event&)) : tell(owner, method) {
        ServiceLocator::Find<EventManager>().Register(*this);
    }
    template <class Owner, class Class>
    Hears(Owner& owner, void (Class::*method)()) : tell(owner, [&owner, method](const Event&) { (owner.*method)(); }) {
        ServiceLocator::Find<EventManager>().Register(*this);
    }
    Hears(const Hears&) = delete;

    void OnEvent(const GameEvent& event, Ptr<Living>) override {
        if (const Ptr<const Event> heard = As<Event>(event)) tell(*heard);
    }

  private:
    Delegate<const Event&> tell;
};
