#pragma once

#include "foundation/base/ComponentSystem.h"

class CellStack;

// A fixed extra of a square: a wall, a portal, a tile source and the like.
class CellAttachment : public BasicEntity {
  public:
    Ptr<CellStack> Owner() const { return owner; }
    void SetOwner(Ptr<CellStack> cellStack) { owner = cellStack; }
    bool HasOwner() const { return static_cast<bool>(owner); }

  private:
    Ptr<CellStack> owner;
};

class HitableCellAttachment : public CellAttachment {
  public:
    virtual void Hit() = 0;
    virtual bool IsDestroyed() const = 0;
};
