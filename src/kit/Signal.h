#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "kit/Delegate.h"

// The part of a signal's list of listeners that a Connection needs, whatever the signal's arguments are.
class SignalListeners {
  public:
    virtual void Disconnect(std::uint64_t id) = 0;

  protected:
    ~SignalListeners() = default;
};

// Connects a listener to a signal. The listener is disconnected when the Connection is destroyed.
class Connection {
  public:
    Connection() = default;
    Connection(std::weak_ptr<SignalListeners> listeners, std::uint64_t id) : listeners(std::move(listeners)), id(id) {}
    Connection(Connection&& other) noexcept = default;
    Connection& operator=(Connection&& other) noexcept {
        if (this != &other) {
            Disconnect();
            listeners = std::move(other.listeners);
            id = other.id;
        }
        return *this;
    }
    ~Connection() { Disconnect(); }

    void Disconnect() {
        if (auto target = std::exchange(listeners, {}).lock()) target->Disconnect(id);
    }

  private:
    std::weak_ptr<SignalListeners> listeners;
    std::uint64_t id = 0;
};

// Calls its listeners in the order in which they were added. Listeners may be added and removed while the signal is
// raised: a new one is called from the next raise on, a removed one is not called any more.
template <class... Args>
class Signal {
  public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    // The listener is called until the connection is destroyed.
    [[nodiscard]] Connection Connect(Delegate<Args...> listener) {
        Add(std::move(listener));
        return Connection(listeners, listeners->lastId);
    }
    template <std::derived_from<Living> Owner, class Function>
    [[nodiscard]] Connection Connect(Owner& owner, Function function) {
        return Connect(Delegate<Args...>(owner, std::move(function)));
    }

    // The listener is called until it is removed or its owner is gone. If it was added twice, it is called twice, and
    // Remove removes the first of the two.
    void Add(Delegate<Args...> listener) {
        if (!listeners) listeners = std::make_shared<Listeners>();
        listeners->entries.push_back({++listeners->lastId, std::move(listener)});
    }
    void Remove(const Delegate<Args...>& listener) {
        if (listeners) listeners->Remove([&](const Entry& entry) { return entry.listener == listener; });
    }

    void Raise(Args... args) const {
        if (!listeners) return;
        const std::shared_ptr<Listeners> kept = listeners;  // a listener may destroy the signal
        const Raising raising(*kept);
        const std::size_t count = kept->entries.size();
        for (std::size_t i = 0; i < count; ++i) {
            // A copy, because adding a listener during the call may move the list in memory.
            const Delegate<Args...> listener = kept->entries[i].listener;
            listener(args...);
        }
    }

  private:
    struct Entry {
        std::uint64_t id;
        Delegate<Args...> listener;
    };

    struct Listeners final : SignalListeners {
        void Disconnect(std::uint64_t id) override {
            Remove([id](const Entry& entry) { return entry.id == id; });
        }
        // False if no listener matches.
        template <class Match>
        bool Remove(Match matches) {
            for (std::size_t i = 0; i < entries.size(); ++i) {
                if (!matches(entries[i])) continue;
                // Taken out of the list before it is destroyed: destroying what it holds may add or remove listeners.
                const Entry removed = std::exchange(entries[i], {0, {}});
                if (raises == 0) entries.erase(entries.begin() + i);
                return true;
            }
            return false;
        }

        std::vector<Entry> entries;
        std::uint64_t lastId = 0;
        int raises = 0;
    };

    struct Raising {
        explicit Raising(Listeners& listeners) : listeners(listeners) { ++listeners.raises; }
        ~Raising() {
            if (--listeners.raises > 0) return;
            while (listeners.Remove([](const Entry& entry) { return !entry.listener; })) {
            }
        }
        Listeners& listeners;
    };

    std::shared_ptr<Listeners> listeners;
};
