#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

// Hears of every touch that begins, wherever it is on the screen.
class TouchDetector : public Base {
  public:
    void Setup(Delegate<> value) { onUserTouch = std::move(value); }

  protected:
    void Update() override;

  private:
    Delegate<> onUserTouch;
};
