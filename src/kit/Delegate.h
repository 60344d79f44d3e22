#pragma once

#include <concepts>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "kit/Living.h"

// A callback with an owner: it does nothing once the owner is gone. The owner is the object that waits for the call.
//
//     Delegate<int> onMoved(*this, &Board::OnMoved);
//     Delegate<int> onChosen(*this, [this, from](int to) { Move(from, to); });
//
// Two delegates made from the same owner and method are equal, so a listener can be removed with a new delegate.
template <class... Args>
class Delegate {
  public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <std::derived_from<Living> Owner, class Function>
    Delegate(Owner& owner, Function function) : life(owner) {
        if constexpr (std::is_member_function_pointer_v<Function>)
            Keep(MethodCall<ClassOf<Owner, Function>, Function>{&owner, function});
        else
            Keep(std::move(function));
    }

    void operator()(Args... args) const {
        if (!life.IsLiving()) return;
        Delegate keptAlive(*this);  // the call may replace or destroy this delegate
        keptAlive.call(keptAlive.Target(), std::forward<Args>(args)...);
    }

    explicit operator bool() const { return life.IsLiving(); }
    bool IsOwnedBy(const Living& owner) const { return life == LifeWatch(owner); }

    friend bool operator==(const Delegate& left, const Delegate& right) {
        return left.call == right.call && left.life == right.life && left.large == right.large &&
               std::memcmp(left.small, right.small, SmallSize) == 0;
    }

  private:
    static constexpr std::size_t SmallSize = 32;

    template <class Owner, class Member, class Class>
    static auto AsClass(Member Class::*) -> std::conditional_t<std::is_const_v<Owner>, const Class, Class>&;
    template <class Owner, class Method>
    using ClassOf = std::remove_reference_t<decltype(AsClass<Owner>(std::declval<Method>()))>;

    // Holds the owner as the class that declares the method, whatever class it was passed as, so that two delegates of
    // the same owner and method compare equal.
    template <class Owner, class Method>
    struct MethodCall {
        Owner* owner;
        Method method;
        void operator()(Args... args) { std::invoke(method, owner, std::forward<Args>(args)...); }
    };

    template <class Function>
    void Keep(Function function) {
        static_assert(std::invocable<Function&, Args...>);
        call = [](void* target, Args... args) { (*static_cast<Function*>(target))(std::forward<Args>(args)...); };
        if constexpr (std::is_trivially_copyable_v<Function> && sizeof(Function) <= SmallSize &&
                      alignof(Function) <= alignof(std::max_align_t))
            new (small) Function(function);
        else
            large = std::make_shared<Function>(std::move(function));
    }
    void* Target() const { return large ? large.get() : const_cast<std::byte*>(small); }

    LifeWatch life;
    void (*call)(void*, Args...) = nullptr;
    alignas(std::max_align_t) std::byte small[SmallSize] = {};
    std::shared_ptr<void> large;
};
