#pragma once

#include "board/model/Cell.h"
#include "board/model/ObjectList.h"
#include "board/model/Size.h"

class SlaveCell;

// A layer of the floor that covers a rectangle of squares. It lies on the top-left one and has a slave on each of the
// others.
class CompositeCell : public Cell {
  public:
    explicit CompositeCell(Size size) : size(size) {}

    Size GetSize() const { return size; }
    const ObjectList<SlaveCell, 3>& Slaves() const { return slaves; }
    void AddSalve(SlaveCell& slaveCell) { slaves.push_back(slaveCell); }

  private:
    Size size;
    ObjectList<SlaveCell, 3> slaves;
};

// Stands for its master on another square, and passes every call on to it.
class SlaveCell : public Cell {
  public:
    explicit SlaveCell(CompositeCell& master) : master(master) { master.AddSalve(*this); }

    CompositeCell& Master() const { return master; }
    bool CanContainTile() const override { return master.CanContainTile(); }
    void Hit() override { master.Hit(); }
    bool IsDestroyed() const override { return master.IsDestroyed(); }

  protected:
    bool InteralDoesAcceptDirectHit() const override { return master.DoesAcceptHit(HitType::Direct); }
    bool InteralDoesAcceptSideHit() const override { return master.DoesAcceptHit(HitType::Side); }

  private:
    CompositeCell& master;
};
