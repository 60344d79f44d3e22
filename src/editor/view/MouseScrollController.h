#pragma once

#include "foundation/platform/Base.h"
#include "runtime/templates/Reaction.h"

// Steps with the mouse wheel.
class MouseScrollController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    float scrollThreshold = 1;  // notches for a step
    Reaction onScrollUp;        // turned towards the user
    Reaction onScrollDown;      // turned away
    float currentScroll = 0;
};
