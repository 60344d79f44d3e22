#pragma once

#include "board/model/Tile.h"
#include "board/model/TileStates.h"
#include "board/model/components/Goals.h"
#include "kit/Signal.h"

// The most common tile, which players match by its colour. The colour is its TileColorComponent.
class ColoredBead : public Tile, public DestructionBasedGoalObject {
  public:
    using DirtinessState = ::DirtinessState;

    explicit ColoredBead(DirtinessState dirtinessState = DirtinessState::Clean) : dirtinessState(dirtinessState) {}

    DirtinessState GetDirtinessState() const { return dirtinessState; }
    bool IsDirty() const { return dirtinessState == DirtinessState::Dirty; }
    bool IsClean() const { return dirtinessState == DirtinessState::Clean; }
    void SetDirtinessState(DirtinessState state);

    Signal<DirtinessState> onDirtinessChanged;

  protected:
    // A direct hit that does not come from a match cleans a dirty bead instead of hurting it.
    void InternalHit(HitType hitType, HitCause hitCause) override;

  private:
    DirtinessState dirtinessState;
};

// Lets the cat take a step when it is destroyed.
class CatColoredBead : public Tile {};
