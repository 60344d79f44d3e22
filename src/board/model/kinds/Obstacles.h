/*
 * Declares tiles that hits wear down. Many are plain tiles whose behaviour comes from Tile, so
 * that only their type tells them apart. Others change which side hits they accept or, like
 * IvySackTile, stay on the board once worn out.
 */
#pragma once

#include "board/model/Tile.h"
#include "board/model/TileColor.h"
#include "board/model/components/Goals.h"
#include "board/model/components/HitProperties.h"
#include "board/model/kinds/LingeringTile.h"

// Pieces that stand in the way until hits have worn them down.

class Box : public Tile {
  public:
    using Tile::Tile;
};

// A hit from the side must have its colour to hurt it.
class ColoredBox : public Tile, public DestructionBasedGoalObject {
  public:
    ColoredBox(int level, TileColor color) : Tile(level), color(color) {}

    const TileColor color;

  protected:
    // A side hit without a colour is refused even if the box itself has the colour None, because
    // the first test fails before the colours are compared.
    bool InteralDoesAcceptSideHit(HitCause hitCause) const override {
        return hitCause.color != TileColor::None && hitCause.color == color;
    }
};

class Chain : public Tile {
  public:
    using Tile::Tile;
};

class Ice : public Tile, public DestructionBasedGoalObject {
  public:
    using Tile::Tile;
};

class Rock : public Tile {
  public:
    using Tile::Tile;
};

// Hits from the side only reach a rock that is about to break.
class RockHitProperties : public TileHitProperties {
  public:
    // Keeps a reference and reads the level anew for each question, so the rock must outlive this
    // object.
    explicit RockHitProperties(const Rock& rock) : rock(rock) {}

    bool AcceptsDirectHit() const override { return true; }
    // At level 3 or 2 a side hit is refused, at level 1 it is accepted.
    bool AcceptsSideHit() const override { return rock.CurrentLevel() == 1; }
    bool SuppressesHitToSideHit() const override { return true; }
    bool PropagatesHitToCell() const override { return false; }

  private:
    const Rock& rock;
};

class Sand : public Tile {
  public:
    explicit Sand(int level) : Tile(level) {}
};
class EmptySand : public Sand {
  public:
    using Sand::Sand;
};
class SandWithGem : public Sand, public DestructionBasedGoalObject {
  public:
    using Sand::Sand;
};

class FishStatue : public Tile, public DestructionBasedGoalObject {
  public:
    using Tile::Tile;

  protected:
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};

class FireflyJar : public Tile, public HitBasedGoalObject {
  public:
    using Tile::Tile;
};

class IvyBush : public Tile {};

class IvySackTile : public LingeringTile {
  public:
    using LingeringTile::LingeringTile;
    // True from level 0 on, where LingeringTile stops counting down. The tile still does not count
    // as destroyed until MarkAsDestroyed is called.
    bool ShouldGetReadyForGeneration() const { return CurrentLevel() < 1; }
};
