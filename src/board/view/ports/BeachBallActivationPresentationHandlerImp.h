/*
 * Declares a port that starts a beach ball's activation effect after activationDelay seconds and
 * passes completion on to the caller.
 */
#pragma once

#include "board/engine/BeachBallActivationSystem.h"
#include "foundation/platform/Base.h"

class BeachBallActivationPresentationHandlerImp : public Base, public BeachBallActivationPresentationHandler {
  public:
    void Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float activationDelay = 0;
};
