#pragma once

#include "board/view/ports/FlyingPort.h"

// The base of ports that throw placeholders onto squares, where the real pieces are made when they land.
class PlaceholderThrowingPort : public FlyingPort {
  public:
    void Describe(Fields& field) override;

  protected:
    // Throws to all the squares at once.
    void Throw(const CellStack& origin, Movements::Squares targets, Delegate<int> onTargetReached,
               Delegate<> onCompleted);

  private:
    Ref<Node> tilePlaceHolderMolde;
};
