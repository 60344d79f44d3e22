#pragma once

#include "board/model/CompositeTile.h"
#include "kit/Delegate.h"

// Throws ice over the board when it is hit, until it is empty.
class IceMakerMainTile : public CompositeTile {
  public:
    IceMakerMainTile() : CompositeTile(Size(2, 2)) {}

    int GetRemainedIceCount() const { return remainedIce; }
    void PopIce(int count) { remainedIce -= count; }
    bool IsEmpty() const { return remainedIce < 1; }

    void SetAsDestroyed() { isDestroyed = true; }
    bool IsDestroyed() const override { return isDestroyed; }

    Delegate<> onHit;  // set by the ice maker mechanic

  protected:
    void InternalHit(HitType, HitCause) override { onHit(); }

  private:
    int remainedIce = 9;
    bool isDestroyed = false;
};
