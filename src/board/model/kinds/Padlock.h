#pragma once

#include "board/model/Tile.h"
#include "board/model/TileStates.h"

// The first hit opens it. An open padlock accepts no more hits until its mechanic lets all padlocks be destroyed.
class Padlock : public Tile {
  public:
    using Status = PadlockStatus;

    explicit Padlock(Status status) : Tile(status == Status::Closed ? 2 : 1) {}

    bool IsLocked() const { return CurrentLevel() > 1; }
    void EnableTotalDestruction() { canBeTotallyDestored = true; }

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return IsLocked() || canBeTotallyDestored; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return IsLocked() || canBeTotallyDestored; }

  private:
    bool canBeTotallyDestored = false;
};
