#pragma once

#include "board/model/ObjectList.h"
#include "board/model/Size.h"
#include "board/model/Tile.h"

class SlaveTile;

// A tile that covers a rectangle of squares. It stands on the top-left one and has a slave on each of the others; they
// are destroyed together.
class CompositeTile : public Tile {
  public:
    explicit CompositeTile(Size size) : CompositeTile(1, size) {}
    CompositeTile(int initialLevel, Size size) : Tile(initialLevel), size(size) {}

    Size GetSize() const { return size; }
    const ObjectList<SlaveTile, 3>& Slaves() const { return slaves; }
    void AddSalve(SlaveTile& slaveTile) { slaves.push_back(slaveTile); }

  private:
    Size size;
    ObjectList<SlaveTile, 3> slaves;
};

// Stands for its master on another square, and passes every call on to it.
class SlaveTile : public Tile {
  public:
    explicit SlaveTile(CompositeTile& master) : master(master) { master.AddSalve(*this); }

    CompositeTile& Master() const { return master; }
    bool IsDestroyed() const override { return master.IsDestroyed(); }

  protected:
    bool InteralDoesAcceptDirectHit(HitCause hitCause) const override {
        return master.DoesAcceptHit(HitType::Direct, hitCause);
    }
    bool InteralDoesAcceptSideHit(HitCause hitCause) const override {
        return master.DoesAcceptHit(HitType::Side, hitCause);
    }
    void InternalHit(HitType hitType, HitCause hitCause) override { master.Hit(hitType, hitCause); }

  private:
    CompositeTile& master;
};
