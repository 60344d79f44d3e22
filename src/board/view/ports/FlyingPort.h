#pragma once

#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"

// The base of ports that let things fly over the board.
class FlyingPort : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    // Lets the view of a tile or a square fly away. `onDetached` comes soon, so the rules go on during the flight.
    void Gather(Node& view, Vector3 target, Delegate<> onDetached, Delegate<> onGathered);

    Ref<Node> effectTarget;
    CurvedMovementInfo movementInfo;
};
