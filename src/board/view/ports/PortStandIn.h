#pragma once

#include <type_traits>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

// A port that shows nothing yet and answers in the next frame, or some seconds later. A line for each of its operations
// is enough.
template <class Port>
class PortStandIn : public Port {
  public:
    void AnswerThrough(Base& newClock) { clock = newClock; }

  protected:
    template <class... Args>
    void Answer(const Delegate<Args...>& waiting, std::type_identity_t<Args>... args) {
        AnswerAfter(0, waiting, args...);
    }
    template <class... Args>
    void AnswerAfter(float seconds, const Delegate<Args...>& waiting, std::type_identity_t<Args>... args) {
        clock->DelayCall(Seconds(seconds), [waiting, ... told = args] { waiting(told...); });
    }

  private:
    Ptr<Base> clock;
};
