#pragma once

#include "board/model/TileColor.h"
#include "board/model/components/Goals.h"

// Pieces of exactly one kind. While the player's streak gives double rainbows, no plain ones are made, so they count
// where rainbows are asked for.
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
