#pragma once

#include "board/view/ports/FlyingPort.h"

class ThrownElementPresenter;

// The base of ports that throw things which burst where they land.
class ElementThrowingPort : public FlyingPort {
  protected:
    void Throw(ThrownElementPresenter& element, const CellStack& target, Delegate<> onBurst);
};
