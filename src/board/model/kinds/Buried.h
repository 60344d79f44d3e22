#pragma once

#include "board/model/CompositeCell.h"
#include "board/model/Direction.h"
#include "board/model/components/Goals.h"

// Something that lies in the ground until nothing covers it any more. Hits do not reach it; its mechanic takes it out.
class BuriedCell : public CompositeCell, public DestructionBasedGoalObject {
  public:
    using CompositeCell::CompositeCell;

    bool CanContainTile() const override { return true; }
    void Hit() override {}
    bool IsDestroyed() const override { return false; }

  protected:
    bool InteralDoesAcceptDirectHit() const override { return false; }
    bool InteralDoesAcceptSideHit() const override { return false; }
};

// Twice as long as it is wide. It lies on its side (Direction::Right) or stands upright (Direction::Down).
class AbstractArtifactMainCell : public BuriedCell {
  public:
    AbstractArtifactMainCell(::Direction direction, int scale)
        : BuriedCell(CalculateSize(direction, scale)), direction(direction), scale(scale) {}

    static Size CalculateSize(::Direction direction, int scale);  // throws for any other direction

    ::Direction Direction() const { return direction; }
    float Scale() const { return static_cast<float>(scale); }
    Size ArtifactSize() const { return {scale, 2 * scale}; }  // as if it stood upright

  private:
    ::Direction direction;
    int scale;
};

class ArtifactMainCell : public AbstractArtifactMainCell {
  public:
    using AbstractArtifactMainCell::AbstractArtifactMainCell;
};
// Releases rockets when it is found.
class ArtifactWithRocketMainCell : public AbstractArtifactMainCell {
  public:
    using AbstractArtifactMainCell::AbstractArtifactMainCell;
};

class MushroomtMainCellBase : public BuriedCell {
  public:
    MushroomtMainCellBase() : BuriedCell(Size(1, 1)) {}
};
class MushroomMainCell : public MushroomtMainCellBase {};
