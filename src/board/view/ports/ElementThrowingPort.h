#pragma once

#include "board/view/ports/FlyingPort.h"

class ThrownElementPresenter;

// Of those that throw what bursts where it lands.
class ElementThrowingPort : public FlyingPort {
  protected:
    void Throw(ThrownElementPresenter& element, const CellStack& target, Delegate<> onBurst);
};
