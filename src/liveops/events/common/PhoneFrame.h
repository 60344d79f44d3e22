#pragma once

#include "foundation/platform/Base.h"

// Holds a lobby or popup that needs the width of a phone. A tablet, which is narrower for its height, shows the whole
// of it smaller, and a lobby's background as large as it takes.
class PhoneFrame : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnSizeChanged() override { FitIn(); }

  private:
    void FitIn();

    float neededWidth = 1120;
    Ref<Node> background;
    Vector2 backgroundSize{1400, 788};  // on a phone
};
