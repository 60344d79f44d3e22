#pragma once

#include "board/model/Tile.h"
#include "board/model/TileStates.h"
#include "board/model/components/Goals.h"
#include "kit/Signal.h"

// The piece that the game is about. Its colour is its TileColorComponent.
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
    // Struck directly by anything but a match, a dirty bead is cleaned and not hurt.
    void InternalHit(HitType hitType, HitCause hitCause) override;

  private:
    DirtinessState dirtinessState;
};

// Wakes the cat when it is destroyed.
class CatColoredBead : public Tile {};
