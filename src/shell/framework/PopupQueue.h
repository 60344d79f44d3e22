#pragma once

#include <deque>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

// Calls that wait until no popup is open, and are then made one a frame. Only a scene that contains this script makes
// them.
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
