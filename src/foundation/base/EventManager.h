#pragma once

#include "foundation/base/ServiceLocator.h"
#include "kit/Ptr.h"

// What the event bus carries: a class of its own for each event, with its own fields.
class GameEvent {
  public:
    virtual ~GameEvent() = default;
};

// Hears every event. Who wants to hear some kinds of them has a member Hears<LevelEndedEvent>
// (foundation/base/Hears.h).
class EventListener : public virtual Living {
  public:
    virtual void OnEvent(const GameEvent& event, Ptr<Living> sender) = 0;
    virtual const std::type_info& ListenerType() const { return typeid(*this); }  // for the log
};

// The event bus.
class EventManager : public virtual Service {
  public:
    // Returns after every listener has heard the event, in the order in which they registered. A listener that fails
    // is logged and holds up nobody.
    virtual void Propagate(const GameEvent& event, Ptr<Living> sender = nullptr) = 0;

    // Registering again changes nothing. A listener that is destroyed leaves by itself.
    virtual void Register(EventListener& listener) = 0;
    virtual void UnRegister(EventListener& listener) = 0;
    virtual bool Has(const EventListener& listener) const = 0;
    virtual void Clear() = 0;
};
inline EventManager& Events() { return ServiceLocator::Find<EventManager>(); }
