#include "foundation/base/BasicEventManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/Type.h"

void BasicEventManager::Propagate(const GameEvent& event, Ptr<Living> sender) {
    const std::shared_ptr<const Listeners> current = listeners;
    for (const Ref<EventListener>& listener : *current) {
        EventListener* target = listener.Get();
        if (!target) continue;
        const std::type_info& listenerType = target->ListenerType();  // the listener may be gone when the call returns
        try {
            target->OnEvent(event, sender);
        } catch (const std::exception& failure) {
            LogError(fmt::format("[Event Manager] Exception in propagating event {} to {}\n{}\n{}",
                                 TypeOf(event).FullName(), Types::All().Entry(listenerType).FullName(), failure.what(),
                                 TypeOf(failure).FullName()));
        }
    }
}

void BasicEventManager::Register(EventListener& listener) {
    if (!Has(listener)) ChangeableListeners().emplace_back(listener);
}

void BasicEventManager::UnRegister(EventListener& listener) {
    if (Has(listener)) std::erase(ChangeableListeners(), Ref(listener));
}

bool BasicEventManager::Has(const EventListener& listener) const {
    return std::ranges::any_of(*listeners, [&](const auto& registered) { return registered.Get() == &listener; });
}

void BasicEventManager::Clear() { listeners = std::make_shared<Listeners>(); }

BasicEventManager::Listeners& BasicEventManager::ChangeableListeners() {
    // A propagation that is under way goes on with the old list.
    if (listeners.use_count() > 1) listeners = std::make_shared<Listeners>(*listeners);
    std::erase_if(*listeners, [](const auto& listener) { return !listener; });
    return *listeners;
}
