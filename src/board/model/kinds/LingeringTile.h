#pragma once

#include "board/model/Tile.h"

// A tile that stays when it is worn out: its mechanic lets it have its effect and marks it as destroyed only then.
class LingeringTile : public Tile {
  public:
    using Tile::Tile;

    bool IsDestroyed() const override { return isDestroyed; }
    void MarkAsDestroyed() { isDestroyed = true; }

  protected:
    void InternalHit(HitType, HitCause) override {
        if (CurrentLevel() > 0) DecrementLevel();
    }

  private:
    bool isDestroyed = false;
};
