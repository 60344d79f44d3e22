#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/motion/Particles.h"
#include "runtime/motion/Rig.h"
#include "runtime/templates/Reaction.h"

class CellStack;

// Strikes once and disappears. Its clip says when.
class HammerPowerUpEffect : public Base {
  public:
    void Play(Delegate<> onCompleted);
    void Hit();
    void Destory() { GetNode().Destroy(); }

    void Describe(Fields& field) override;

  private:
    Ref<Rig> effectAnimation;
    Delegate<> onComeplted;
};

// Sweeps a row from the left and then a column from the top, square by square.
class BroomPowerUpEffect : public Base {
  public:
    using Squares = std::vector<Ptr<CellStack>>;
    void Play(Squares horizontals, Squares verticals, Delegate<CellStack&> onPassedCellStack, Delegate<> onFinished);

    void Describe(Fields& field) override;

  private:
    Routine Sweep(Squares horizontals, Squares verticals, Delegate<CellStack&> onPassedCellStack,
                  Delegate<> onFinished);
    Routine SweepLine(Squares line, Vector3 start, Delegate<CellStack&> onPassedCellStack);

    float movementSpeed = 0;  // units a second
    float movementDelay = 0;  // seconds before each sweep
    Reaction onStartedHorizeontalMovement;
    Reaction onStartedVerticalMovement;
    Reaction onFinishedEffect;
    Ref<Particles> dust;
};

// Carries a tile to its neighbour's place, while the neighbour moves to the tile's old place.
class HandPowerUpEffect : public Base {
  public:
    void Play(CellStack& origin, CellStack& destination, Delegate<> onCompleted);

    void Describe(Fields& field) override;

  private:
    float swapSpeed = 0;  // units a second
};
