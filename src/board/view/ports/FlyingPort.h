#pragma once

#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"

// The base of ports that let things fly over the board.
class FlyingPort : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    // A tile's or a square's view flies away. The rules go on soon, though it is still on its way.
    void Gather(Node& view, Vector3 target, Delegate<> onDetached, Delegate<> onGathered);

    Ref<Node> effectTarget;
    CurvedMovementInfo movementInfo;
};
