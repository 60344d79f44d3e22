#pragma once

#include "board/view/ports/FlyingPort.h"

// The base of ports that throw a picture of what will be made where it lands.
class PlaceholderThrowingPort : public FlyingPort {
  public:
    void Describe(Fields& field) override;

  protected:
    // To all the squares at once.
    void Throw(const CellStack& origin, Movements::Squares targets, Delegate<int> onTargetReached,
               Delegate<> onCompleted);

  private:
    Ref<Node> tilePlaceHolderMolde;
};
