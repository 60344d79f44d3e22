#pragma once

#include "board/model/Cell.h"

// The grounds of squares. They lie at the bottom and are never destroyed.

class UntouchedCell : public Cell {
  public:
    void Hit() override {}
    bool IsDestroyed() const override { return false; }

  protected:
    bool InteralDoesAcceptDirectHit() const override { return false; }
    bool InteralDoesAcceptSideHit() const override { return false; }
};

class GroundCell : public UntouchedCell {
  public:
    bool CanContainTile() const override { return true; }
};

// A hole in the board.
class EmptyCell : public UntouchedCell {
  public:
    bool CanContainTile() const override { return false; }
};

class CatPathCell : public UntouchedCell {
  public:
    bool CanContainTile() const override { return true; }

    Ptr<CatPathCell> NextCell() const { return nextCell; }
    void SetNextCell(Ptr<CatPathCell> cell) { nextCell = cell; }

  private:
    Ptr<CatPathCell> nextCell;
};

// Tiles can only stand here on a lily pad or a fully grown bud.
class RiverCell : public Cell {
  public:
    Ptr<RiverCell> NextRiverCell() const { return nextRiverCell; }
    void SetNextRiverCell(Ptr<RiverCell> riverCell) { nextRiverCell = riverCell; }

    bool CanContainTile() const override;
    void Hit() override {}
    bool IsDestroyed() const override { return false; }

  protected:
    bool InteralDoesAcceptDirectHit() const override { return true; }
    bool InteralDoesAcceptSideHit() const override { return true; }

  private:
    Ptr<RiverCell> nextRiverCell;
};
