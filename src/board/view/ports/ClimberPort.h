#pragma once

#include "board/mechanics/MovementGroup.h"
#include "foundation/platform/Base.h"

// The base of ports for pieces that climb up the board.
class ClimberPort : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    // Each climber moves to the square above it. What stood above them moves down to the square of the lowest one.
    void Climb(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
               Delegate<> onCompleted);

  private:
    float movementDuration = 0;
};
