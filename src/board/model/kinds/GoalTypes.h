#pragma once

#include "board/model/TileColor.h"
#include "board/model/components/Goals.h"

// Pieces of exactly one kind. Double rainbows count as rainbows, too: while the player's winning streak lasts, no
// others are created.
class SimpleGoalType : public GoalTargetType {
  public:
    explicit SimpleGoalType(const Type& type) : type(type) {}

    bool Includes(const GoalObject& goal) const override;
    bool Is(const GoalTargetType& other) const override;
    const Type& GoalObjectType() const override { return type; }

  private:
    const Type& type;
};

// Tiles of exactly one kind and one colour; beads only while they are clean.
class ColoredGoalType : public GoalTargetType {
  public:
    ColoredGoalType(const Type& type, TileColor color) : type(type), color(color) {}

    bool Includes(const GoalObject& goal) const override;
    bool Is(const GoalTargetType& other) const override;
    const Type& GoalObjectType() const override { return type; }
    TileColor Color() const { return color; }

  private:
    const Type& type;
    TileColor color;
};
