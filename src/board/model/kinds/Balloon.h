#pragma once

#include "board/model/ObjectList.h"
#include "board/model/Tile.h"
#include "board/model/Vectors.h"
#include "board/model/components/Goals.h"
#include "kit/Delegate.h"

// A weight that holds a balloon down.
class BalloonTiedTile : public Tile {
  public:
    explicit BalloonTiedTile(IntVector2 relationalDirectionFromItsMainBalloonTile)
        : relationalDirectionFromItsMainBalloonTile(relationalDirectionFromItsMainBalloonTile) {}

    IntVector2 GetRelationalDirectionFromItsMainBalloonTile() const {
        return relationalDirectionFromItsMainBalloonTile;
    }

    Delegate<> onHit;  // set by the balloon mechanic; called after the level has dropped

  protected:
    void InternalHit(HitType, HitCause) override {
        DecrementLevel();
        onHit();
    }

  private:
    IntVector2 relationalDirectionFromItsMainBalloonTile;
};

// Flies off when no weight holds it any more. Hits do not affect it.
class BalloonMainTile : public Tile, public DestructionBasedGoalObject {
  public:
    const ObjectList<BalloonTiedTile, 4>& GetTiedTiles() const { return tiedTiles; }
    void AddTiedTiles(BalloonTiedTile& tiedTile) {
        if (!tiedTiles.contains(tiedTile)) tiedTiles.push_back(tiedTile);
    }
    void RemoveTiedTile(BalloonTiedTile& tile) { tiedTiles.RemoveFirst(tile); }
    bool IsReadyToFly() const { return tiedTiles.empty(); }

  protected:
    void InternalHit(HitType, HitCause) override {}

  private:
    ObjectList<BalloonTiedTile, 4> tiedTiles;
};
