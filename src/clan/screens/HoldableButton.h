#pragma once

#include "runtime/interface/Control.h"

namespace Clan {

// Repeats its reaction while it is held.
class HoldableButton : public Control {
  public:
    void OnPress(const PointerEvent& event) override;

    void Describe(Fields& field) override;

  private:
    Routine Repeat();

    Reaction held;
    RunningRoutine repeating;
};

}  // namespace Clan
