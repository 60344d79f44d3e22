#pragma once

#include <deque>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

// What waits until no popup is open, one call a frame. A scene that wants the calls made carries one of these.
class PopupQueue : public Base {
  public:
    // The delay counts only while no popup is open.
    static void Add(float delay, Delegate<> call);

  protected:
    void Update() override;

  private:
    struct Command {
        float delay;
        Delegate<> call;
    };
    static inline std::deque<Command> commands;
    float delayCounter = 0;
};
