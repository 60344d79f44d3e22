#pragma once

#include "board/mechanics/MovementGroup.h"
#include "foundation/platform/Base.h"

// The base of ports for what climbs the board.
class ClimberPort : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    // Each climber takes the square above it; what stood on top goes to the lowest one.
    void Climb(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
               Delegate<> onCompleted);

  private:
    float movementDuration = 0;
};
