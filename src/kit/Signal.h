#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "kit/Delegate.h"

// What a Connection needs to know of a signal's listeners.
class SignalListeners {
  public:
    virtual void Disconnect(std::uint64_t id) = 0;

  protected:
    ~SignalListeners() = default;
};

// A listener's hold on a signal: it stops listening when this dies.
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

// Many delegates, called in the order in which they came. Listeners may come and go while it is raised: one that joins
// hears the next raise, one that left is not called any more.
template <class... Args>
class Signal {
  public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    // Listens until the connection dies.
    [[nodiscard]] Connection Connect(Delegate<Args...> listener) {
        Add(std::move(listener));
        return Connection(listeners, listeners->lastId);
    }
    template <std::derived_from<Living> Owner, class Function>
    [[nodiscard]] Connection Connect(Owner& owner, Function function) {
        return Connect(Delegate<Args...>(owner, std::move(function)));
    }

    // Listens until it is removed or its owner is gone. One added twice is called twice; Remove takes the first.
    void Add(Delegate<Args...> listener) {
        if (!listeners) listeners = std::make_shared<Listeners>();
        listeners->entries.push_back({++listeners->lastId, std::move(listener)});
    }
    void Remove(const Delegate<Args...>& listener) {
        if (listeners) listeners->Remove([&](const Entry& entry) { return entry.listener == listener; });
    }

    bool HasListeners() const {
        if (listeners)
            for (const Entry& entry : listeners->entries)
                if (entry.listener) return true;
        return false;
    }

    void Raise(Args... args) const {
        if (!listeners) return;
        const std::shared_ptr<Listeners> kept = listeners;  // the signal itself may go during the raise
        const Raising raising(*kept);
        const std::size_t count = kept->entries.size();
        for (std::size_t i = 0; i < count; ++i) {
            // A copy: listeners that join make the list move.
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
        // False when there is none.
        template <class Match>
        bool Remove(Match matches) {
            for (std::size_t i = 0; i < entries.size(); ++i) {
                if (!matches(entries[i])) continue;
                // It ends outside the list: what it holds may listen or leave as it goes.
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
