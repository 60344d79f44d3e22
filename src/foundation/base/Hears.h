#pragma once

#include "foundation/base/EventManager.h"
#include "kit/Delegate.h"

// Hears one kind of event for its owner, as long as both live. As members they show what a class listens to:
//
//     Hears<LevelEndedEvent> levelEnded{*this, &LevelReservedRewardsHandler::OnLevelEnded};
//
// The method may also take the event's sender, or nothing at all. A class that must not listen before it is set up
// keeps a std::optional<Hears<…>> and fills it then.
template <class Event>
class Hears final : public EventListener {
  public:
    template <class Owner, class Class>
    Hears(Owner& owner, void (Class::*method)(const Event&, Ptr<Living>)) : Hears(Told(owner, method), typeid(Owner)) {}
    template <class Owner, class Class>
    Hears(Owner& owner, void (Class::*method)(const Event&))
        : Hears(Told(owner, [&owner, method](const Event& event, Ptr<Living>) { (owner.*method)(event); }),
                typeid(Owner)) {}
    template <class Owner, class Class>
    Hears(Owner& owner, void (Class::*method)())
        : Hears(Told(owner, [&owner, method](const Event&, Ptr<Living>) { (owner.*method)(); }), typeid(Owner)) {}
    Hears(const Hears&) = delete;

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override {
        if (const Ptr<const Event> heard = As<Event>(event)) tell(*heard, sender);
    }
    const std::type_info& ListenerType() const override { return listener; }

  private:
    using Told = Delegate<const Event&, Ptr<Living>>;

    Hears(Told tell, const std::type_info& listener) : tell(std::move(tell)), listener(listener) {
        Events().Register(*this);
    }

    Told tell;
    const std::type_info& listener;
};
