#pragma once

#include "board/model/HitCause.h"
#include "foundation/base/ComponentSystem.h"

class CellStack;

// One layer of a square's floor. The top one takes the hits and decides whether tiles may stand here.
class Cell : public BasicEntity {
  public:
    virtual bool CanContainTile() const = 0;
    virtual void Hit() = 0;
    virtual bool IsDestroyed() const = 0;
    bool DoesAcceptHit(HitType hitType) const;

    Ptr<CellStack> Parent() const { return parent; }
    void SetParent(CellStack& cellStack) { parent = cellStack; }

  protected:
    virtual bool InteralDoesAcceptDirectHit() const = 0;
    virtual bool InteralDoesAcceptSideHit() const = 0;

  private:
    Ptr<CellStack> parent;
};
