#pragma once

#include <concepts>
#include <functional>
#include <type_traits>
#include <utility>

#include "kit/Living.h"

// Like a Delegate, but the call returns an answer:
//
//     timer->StartTimer({event, &KartingEvent::RemainingTime});
//
// Once the owner is gone, the answer is an empty one: 0, false or "".
template <class Answer, class... Args>
class Question {
  public:
    Question() = default;
    template <std::derived_from<Living> Owner, class Function>
    Question(Owner& owner, Function function) : life(owner) {
        if constexpr (std::is_member_function_pointer_v<Function>)
            ask = [&owner, function](Args... args) {
                return std::invoke(function, owner, std::forward<Args>(args)...);
            };
        else
            ask = std::move(function);
    }

    Answer operator()(Args... args) const { return life.IsLiving() ? ask(std::forward<Args>(args)...) : Answer(); }
    explicit operator bool() const { return life.IsLiving(); }

  private:
    LifeWatch life;
    std::function<Answer(Args...)> ask;
};
