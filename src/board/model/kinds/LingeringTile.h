#pragma once

#include "board/model/Tile.h"

// A tile that stays on the board when it is worn out. Its mechanic first lets it take effect, and then marks it as
// destroyed.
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
