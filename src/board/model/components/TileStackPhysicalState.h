/*
 * Holds how a tile stack is moving and tells listeners when it starts or stops falling; a new one
 * is at rest.
 */
#pragma once

#include "foundation/base/ComponentSystem.h"
#include "kit/Signal.h"

enum class PhysicsState { Falling = 0, Resting = 1 };

class TileStackPhysicalState : public Component {
  public:
    PhysicsState GetPhysicsState() const { return physicsState; }
    void SetPhysicsState(PhysicsState state) {
        if (physicsState == state) return;
        // Stored before the signal, so listeners that ask already get the new state.
        physicsState = state;
        onPhysicalStateChanged.Raise(state);
    }

    float speed = 0;  // squares a second
    bool hasReachedTarget = false;
    Signal<PhysicsState> onPhysicalStateChanged;

  private:
    PhysicsState physicsState = PhysicsState::Resting;
};
