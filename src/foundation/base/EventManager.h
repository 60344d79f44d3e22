#pragma once

#include "foundation/base/ServiceLocator.h"
#include "kit/Ptr.h"

// The base of everything that the event bus carries. Each event is a class with its own fields.
class GameEvent {
  public:
    virtual ~GameEvent() = default;
};

// Hears every event. To hear only one kind, use a member Hears<LevelEndedEvent> (foundation/base/Hears.h).
class EventListener : public virtual Living {
  public:
    virtual void OnEvent(const GameEvent& event, Ptr<Living> sender) = 0;
    virtual const std::type_info& ListenerType() const { return typeid(*this); }  // for the log
};

// The event bus.
class EventManager : public virtual Service {
  public:
    // Calls every listener before it returns, in the order in which they registered. If one fails, that is logged and
    // the others still hear the event.
    virtual void Propagate(const GameEvent& event, Ptr<Living> sender = nullptr) = 0;

    // Registering a listener again changes nothing. A listener that is destroyed is removed by itself.
    virtual void Register(EventListener& listener) = 0;
    virtual void UnRegister(EventListener& listener) = 0;
    virtual bool Has(const EventListener& listener) const = 0;
    virtual void Clear() = 0;
};
inline EventManager& Events() { return ServiceLocator::Find<EventManager>(); }
