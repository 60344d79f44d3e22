/*
 * Declares the swap handler and the default timing it uses when the caller gives none.
 */
#pragma once

#include "board/engine/SwappingPresentationHandler.h"
#include "foundation/platform/Base.h"
#include "runtime/motion/Ease.h"

// Lets the pieces on two neighbouring squares change places.
class SwappingPresentationHandlerImp : public Base, public SwappingPresentationHandler {
  public:
    void HandleSwap(CellStack& origin, CellStack& destination, Delegate<> onComplete) override;
    // Not part of the port: for callers that hold this class itself and want their own duration,
    // in seconds, and curve.
    void HandleSwap(CellStack& origin, CellStack& destination, float duration, Ease curve, Delegate<> onComplete);

    void Describe(Fields& field) override;

  private:
    float defaultMovementDuration = 0;  // seconds
    Ease defaultMovementAnimationCurve = Ease::Linear;
};
