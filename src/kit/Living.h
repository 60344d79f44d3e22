#pragma once

#include <cstdint>
#include <utility>

class LifeWatch;

// The base of everything that others refer to with a Ref or call through a Delegate: scripts, services, entities,
// systems. Inherit it virtually, so that an object with several such bases has only one life.
class Living {
  public:
    Living() = default;
    Living(const Living&) {}
    Living& operator=(const Living&) { return *this; }
    virtual ~Living() {
        if (!token) return;
        token->living = false;
        Release(token);
    }

    bool IsLiving() const { return !token || token->living; }

  protected:
    // From here on every Ref to the object reads as absent and its Delegates do nothing, even if the object itself is
    // deleted later.
    void EndLife();

  private:
    friend class LifeWatch;

    struct Token {
        std::uint32_t holders = 1;
        bool living = true;
    };
    static void Release(Token* token) {
        if (--token->holders == 0) delete token;
    }

    mutable Token* token = nullptr;
};

// Knows whether an object still lives, without touching it.
class LifeWatch {
  public:
    LifeWatch() = default;
    explicit LifeWatch(const Living& object);
    LifeWatch(const LifeWatch& other) : token(other.token) {
        if (token) ++token->holders;
    }
    LifeWatch(LifeWatch&& other) noexcept : token(std::exchange(other.token, nullptr)) {}
    LifeWatch& operator=(LifeWatch other) noexcept {
        std::swap(token, other.token);
        return *this;
    }
    ~LifeWatch() {
        if (token) Living::Release(token);
    }

    bool IsLiving() const { return token && token->living; }

    friend bool operator==(const LifeWatch& left, const LifeWatch& right) { return left.token == right.token; }

  private:
    Living::Token* token = nullptr;
};
